/** One simulator for the run, and a build record that leads to it. */
module.exports = async () => {
  const { buildRecord } = await import('../scripts/shared/buildRecord.mjs');
  const { startSimulator } = await import('../scripts/shared/servers.mjs');
  const { address } = await startSimulator({ photos: 12 });
  process.env.BUILD_RECORD = JSON.stringify({
    ...buildRecord('crh'),
    AUTH0_DOMAIN: `${address}/identity`,
    CLOUD_CONFIG_SERVICE_URL: `${address}/cloud/config/v1/config`,
    REMOTE_CONFIG_BASE_URL: `${address}/cloud/remote-config`,
  });
};
