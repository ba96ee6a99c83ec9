import { buildForBrowser } from '../scripts/shared/buildForBrowser.mjs';

/** A run keeps the build that it began with, whatever is changed or built meanwhile. */
export default async function build() {
  process.env.APP_BUILD ??= await buildForBrowser();
}
