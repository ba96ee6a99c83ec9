// The page that is the television's screen. It has no right to a video but the address that it is sent.
import { readFields } from '../http/call';
import { Html, html } from '../http/html';
import { json, page } from '../http/reply';
import type { Routes } from '../http/routes';
import { TELEVISION } from '../phones/record';
import type { Sighting, Television } from './television';

const STYLE = `
  html { color-scheme: dark }
  body { margin: 0; height: 100vh; display: grid; color: #fff; background: #000; font: 16px/1.5 system-ui, sans-serif }
  body > * { grid-area: 1 / 1; margin: 0 }
  video { width: 100vw; height: 100vh }
  main { place-self: center; text-align: center }
  h1 { margin: 0; font-size: 40px; letter-spacing: -.02em }
  main p { margin: 0; color: #a5b0bd }
  #title { place-self: start; z-index: 1; margin: 16px; padding: 4px 14px; border-radius: 16px; background: #000a }
`;

const SCRIPT = `
  const video = document.querySelector('video');
  const title = document.getElementById('title');
  let serial;
  let offset = 0;

  function load(media) {
    document.querySelector('main').hidden = Boolean(media);
    video.hidden = title.hidden = !media;
    if (!media) {
      video.removeAttribute('src');
      return video.load();
    }
    // Nobody can seek in a stream that is still being made, so it is asked for from the start position.
    const address = new URL(media.mediaUrl);
    const isStream = address.pathname.endsWith('/video');
    offset = isStream ? media.playPosition : 0;
    if (isStream) address.searchParams.set('startOffset', offset * 1000);
    title.textContent = media.title;
    video.poster = media.imageUrl;
    video.src = address;
    video.currentTime = media.playPosition - offset;
  }

  function state() {
    if (video.error) return 'failed';
    if (video.ended) return 'finished';
    if (!video.paused && video.readyState >= video.HAVE_FUTURE_DATA) return 'playing';
  }

  async function follow() {
    const body = JSON.stringify({ serial, state: state(), position: offset + video.currentTime });
    const headers = { 'content-type': 'application/json' };
    const programme = await (await fetch('/simulator/tv', { method: 'POST', headers, body })).json();
    document.querySelector('main p').textContent = programme.isConnected ? 'A phone is connected' : 'Ready to cast';
    if (programme.serial !== serial) load(programme.media);
    serial = programme.serial;
    if (programme.isPaused) video.pause();
    else if (programme.media && video.paused && !video.ended) {
      // A browser plays with sound only once the page has been clicked.
      video.play().catch(({ name }) => (video.muted ||= name === 'NotAllowedError'));
    }
  }

  addEventListener('click', () => (video.muted = false));
  const goOn = () => follow().catch(() => {}).then(() => setTimeout(goOn, 200));
  goOn();
`;

const screen = html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${TELEVISION.name}</title>
<link rel="icon" href="data:,">
<style>${new Html(STYLE)}</style>
<main><h1>${TELEVISION.name}</h1><p role="status"></p></main>
<video hidden playsinline></video>
<p id="title" hidden></p>
<script>${new Html(SCRIPT)}</script>
</html>`.text;

export const televisionRoutes = (television: Television): Routes => ({
  'GET /tv': () => page(screen),
  'POST /tv': async (call) => {
    const sighting: Partial<Sighting> = await readFields(call);
    if (sighting.state) television.see(sighting as Sighting);
    return json(television.programme);
  },
});
