/*
 * Answers GET requests for a browser build that lies in a folder. The start page is read anew for
 * each request and gets two scripts put into its head, while other paths are resolved inside the
 * folder, checked with `stat` and handed to `serve` with a type, a tag and cache headers.
 * Compressible types go out as gzip to clients that accept it, from a cache that one set of routes
 * shares between requests.
 */
import { readFile, stat } from 'node:fs/promises';
import { extname, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { Call } from './http/call';
import { type Content, serve } from './http/content';
import { json, page } from './http/reply';
import type { Routes } from './http/routes';
import { CHANNEL_SCRIPT } from './phones/channel';

const types: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.otf': 'font/otf',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};

const COMPRESSIBLE = /text|json|javascript|svg|font\/[to]tf|wasm/;
/** The bundler names a file after a hash of its content. */
const HASHED = /[.-][0-9a-f]{16,}\./;

const compress = promisify(gzip);

/** The file that a path names inside a folder; nothing for paths that lead out of it. */
function fileIn(folder: string, path: string): string | undefined {
  const root = resolve(folder);
  // The leading dot keeps an absolute path inside the folder: in `/app`, `/x.js` becomes
  // `/app/x.js`, while `../etc` becomes `/etc` and fails the test below.
  const file = resolve(root, `.${sep}${path}`);
  // The separator is part of the test, or `/app-old/x` would pass as a file of `/app`.
  return file.startsWith(root + sep) && !file.includes('\0') ? file : undefined;
}

/** The page with a build record and a phone that are there before the app runs. */
export function inject(html: string, build: unknown): string {
  // A `</script>` inside the record would end the inline script early. JavaScript reads the escape
  // back as `<`.
  const record = JSON.stringify(build).replaceAll('<', '\\u003c');
  // A replacer function inserts the record as it is, whereas a replacement string would give `$&`
  // and the like a meaning. Without a head tag the page stays unchanged.
  return html.replace(
    /<head[^>]*>/i,
    (head) => `${head}<script>globalThis.__BUILD__=${record}</script><script src="${CHANNEL_SCRIPT}"></script>`,
  );
}

/** Serves the browser build of the app from its folder. */
export function webAppRoutes(folder: string, build: unknown): Routes {
  // Holds promises rather than finished buffers, so requests that come during a compression wait
  // for the same one.
  const compressed = new Map<string, Promise<Buffer>>();

  const readIndex = async () => {
    const html = await readFile(resolve(folder, 'index.html'), 'utf8').catch(() => undefined);
    return html === undefined
      ? page(`<p>There is no browser build in ${folder} yet.</p>`, 404)
      : page(inject(html, build));
  };

  const readAsset = async (call: Call) => {
    const file = fileIn(folder, call.params.rest as string);
    const found = file ? await stat(file).catch(() => undefined) : undefined;
    // Browsers ask for an icon that no page names; a missing one is no error.
    if (!found && call.path === '/favicon.ico') return { status: 204, headers: {}, body: '' };
    if (!file || !found?.isFile()) return json({ key: 'notFound', message: 'There is no such file' }, 404);

    const type = types[extname(file).toLowerCase()] ?? 'application/octet-stream';
    const tag = `${found.mtimeMs.toString(36)}-${found.size.toString(36)}`;
    const content: Content = {
      source: file,
      type,
      tag,
      headers: { 'cache-control': HASHED.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache' },
    };
    if (!COMPRESSIBLE.test(type)) return serve(call, content);

    // The plain reply carries `vary` too, so that a shared cache keeps it apart from the gzip one.
    const headers = { ...content.headers, vary: 'accept-encoding' };
    if (!/\bgzip\b/.test(String(call.headers['accept-encoding']))) return serve(call, { ...content, headers });
    const key = `${file}-${tag}`;
    const source = compressed.get(key) ?? readFile(file).then((bytes) => compress(bytes));
    compressed.set(key, source);
    // The gzip bytes get a tag of their own, since one tag must not stand for two different
    // bodies.
    return serve(call, {
      source: await source,
      type,
      tag: `${tag}-gzip`,
      headers: { ...headers, 'content-encoding': 'gzip' },
    });
  };

  return { 'GET /': readIndex, 'GET /index.html': readIndex, 'GET /*': readAsset };
}
