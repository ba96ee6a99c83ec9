import { useState } from 'react';
import { withAccessToken } from '@/net/endpoints/content/bytes/sources';
import type { LiveClipProps } from './LiveClip';
import { currentToken } from './loading/untilRetry';

const FILL = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

export function LiveClip({ uri }: LiveClipProps) {
  const [src] = useState(() => withAccessToken(uri, currentToken() ?? ''));
  const [isOver, setIsOver] = useState(false);
  const end = () => setIsOver(true);
  return isOver ? null : <video src={src} autoPlay muted playsInline onEnded={end} onError={end} style={FILL} />;
}
