const SERVICES =
  'invitations appcatalog auth0 auth account.redirect client config device devicenetwork ota share sharedfiles';
const OTHERS = ['analytics.client.mobile.url', 'webclient.cirrova.url.crh'];

/** For tests: what the configuration service says when every service of the cloud is at one address. */
export function configurationAnswer(address: string) {
  const keys = [...SERVICES.split(' ').map((name) => `service.${name}.url`), ...OTHERS];
  return { data: { componentMap: { 'cloud.service.urls': Object.fromEntries(keys.map((key) => [key, address])) } } };
}
