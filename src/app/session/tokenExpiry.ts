const MARGIN = 600;

/** When a token counts as expired, in seconds since the epoch: ten minutes before it is. Undefined when it does not tell. */
export function tokenExpiry(token: string): number | undefined {
  try {
    const claims = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
    const { exp } = JSON.parse(atob(claims));
    return typeof exp === 'number' ? exp - MARGIN : undefined;
  } catch {
    return undefined;
  }
}
