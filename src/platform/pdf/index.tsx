import { lazy, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import BlobUtil from 'react-native-blob-util';
import { failureOfStatus, type PdfFailure, type PdfViewProps } from './types';

const NativePdf = lazy(() => import('react-native-pdf'));
const FIT_WIDTH = 0;

let copies = 0;

/** The package could fetch the file itself, but would neither stop when the reader leaves nor remove its copy. */
function useCopy({ uri, onProgress, onFailure }: PdfViewProps) {
  const [copy, setCopy] = useState<string>();
  const progress = useEffectEvent(onProgress);
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    let isWanted = true;
    const path = `${BlobUtil.fs.dirs.CacheDir}/reading-${copies++}.pdf`;
    const task = BlobUtil.config({ path }).fetch('GET', uri);
    task.progress({ interval: 100 }, (received) => isWanted && progress(Number(received)));
    const ended = task
      .then(
        (reply) => failureOfStatus(reply.info().status),
        (): PdfFailure => 'download',
      )
      .then((failure) => isWanted && (failure ? fail(failure) : setCopy(path)));
    return () => {
      isWanted = false;
      task.cancel();
      ended.then(() => BlobUtil.fs.unlink(path)).catch(() => {});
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
        source={{ uri: `file://${copy}` }}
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
