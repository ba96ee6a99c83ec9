import type { PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useEffectEvent, useState } from 'react';
import { Pages } from './Pages.web';
import { download, loadReader, open } from './reading.web';
import type { PdfViewProps } from './types';

export function PdfView({ uri, label, password, attempt, onProgress, onLoad, onFailure }: PdfViewProps) {
  const [file, setFile] = useState<Blob>();
  const [pdf, setPdf] = useState<PDFDocumentProxy>();
  const progress = useEffectEvent(onProgress);
  const loaded = useEffectEvent(onLoad);
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const leaving = new AbortController();
    // The reader loads while the file does. Should that fail, opening tries again and tells.
    loadReader().catch(() => {});
    download(uri, leaving.signal, (bytes) => progress(bytes)).then((result) => {
      if (leaving.signal.aborted) return;
      if (typeof result === 'string') fail(result);
      else setFile(result);
    });
    return () => leaving.abort();
  }, [uri]);

  // Every attempt opens the document anew, from the file that is already here.
  useEffect(() => {
    if (!file) return undefined;
    const leaving = new AbortController();
    open(file, password, leaving.signal).then((result) => {
      if (leaving.signal.aborted) return;
      if (typeof result === 'string') return fail(result);
      setPdf(result);
      loaded();
    });
    return () => leaving.abort();
  }, [file, password, attempt]);

  return pdf ? <Pages pdf={pdf} label={label} /> : null;
}
