import { downloadOwnFile } from '../browserDownloads';
import { files } from '../files';
import { readPhone } from '../simulatedPhone';
import { type OtherApps, pathOfUrl } from './types';

const hasApps = async () => readPhone('hasOtherApps') !== false;

/** Never shown in a tab: under the app's origin a page or a drawing from the box could run its scripts. */
async function download(url: string) {
  const path = pathOfUrl(url);
  try {
    if (!(await hasApps())) throw new Error('No app takes this file');
    await downloadOwnFile(path, path.split('/').at(-1));
  } finally {
    // The person has the download, and nobody could ever reach this copy again.
    await files.remove(path);
  }
}

export const otherApps: OtherApps = {
  openFile: download,
  sendFile: download,
  async playVideo(uri) {
    if (!(await hasApps())) return false;
    // A blank tab keeps the address, and the token in it, out of the browser's history.
    const tab = window.open();
    if (!tab) throw new Error('The browser has opened no tab');
    const video = Object.assign(tab.document.createElement('video'), { src: uri, controls: true, autoplay: true });
    video.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; background: black';
    tab.document.body.append(video);
    return true;
  },
  hasOfficeApp: hasApps,
  openInOfficeApp: (_app, url) => download(url),
  hasPrinterApp: hasApps,
};
