import { lazy, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { files } from '../files';
import { failureOfStatus, type PdfFailure, type PdfViewProps } from './types';

const NativePdf = lazy(() => import('react-native-pdf'));
const FIT_WIDTH = 0;

let copies = 0;

/**
 * The package could fetch the file itself, but would neither stop when the reader leaves nor remove its copy. One that the end of
 * the app has left goes with the copies for other apps, and no later than the session.
 */
function useCopy({ uri, onProgress, onFailure }: PdfViewProps) {
  const [copy, setCopy] = useState<string>();
  const progress = useEffectEvent(onProgress);
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    const path = `${files.directories().downloads}/reading-${copies++}.pdf`;
    const ended = files
      .download(uri, path, { signal, onProgress: (bytes) => !signal.aborted && progress(bytes) })
      .then(failureOfStatus, (): PdfFailure => 'download')
      .then((failure) => !signal.aborted && (failure ? fail(failure) : setCopy(path)));
    return () => {
      leaving.abort();
      ended.then(() => files.remove(path)).catch(() => {});
    };
  }, [uri]);
  return copy;
}

export function PdfView(props: PdfViewProps) {
  const copy = useCopy(props);
  if (!copy) return null;
  return (
    <Suspense>
      <NativePdf
        key={props.attempt}
        source={{ uri: files.uri(copy) }}
        password={props.password}
        fitPolicy={FIT_WIDTH}
        enablePaging
        trustAllCerts={false}
        onLoadComplete={props.onLoad}
        onError={(error) => props.onFailure(/password/i.test(String(error)) ? 'password' : 'unreadable')}
        style={styles.pages}
      />
    </Suspense>
  );
}

const styles = StyleSheet.create({ pages: { flex: 1, backgroundColor: '#000000' } });
