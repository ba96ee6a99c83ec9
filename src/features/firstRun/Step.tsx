// The page of every step of the first run, and the pictures on it.

import type { ReactNode } from 'react';
import { Image, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import crh from '@/assets/crh/memories.jpg';
import pvo from '@/assets/pvo/memories.jpg';
import ulo from '@/assets/ulo/memories.jpg';
import { openURL } from '@/components/links/openURL';
import type { IllustrationName } from '@/components/list/Illustration';
import { StepButton, StepDrawing, StepLink, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { byEdition } from '@/config/flags';
import { isIPhone55sSE, isSmallAndroid, isTablet } from '@/config/phone';
import { getIsOffline } from '@/store/selectors';

export interface Choice {
  readonly text: string;
  readonly testID: string;
  readonly onPress: () => unknown;
  readonly accessibilityLabel?: string;
  readonly isBusy?: boolean;
}

export interface StepProps {
  readonly title: string;
  readonly paragraphs?: readonly (string | false)[];
  /** What is more than text, below the paragraphs. */
  readonly children?: ReactNode;
  readonly picture?: ReactNode;
  /** The last words above the buttons. */
  readonly note?: string;
  readonly link?: { readonly text: string; readonly url: string };
  readonly main: Choice;
  readonly second?: Choice;
  readonly onBack?: () => void;
  /** Without a network the page says so, and its buttons rest. */
  readonly needsNetwork?: boolean;
}

export function Step({ title, paragraphs, picture, note, link, main, second, needsNetwork, ...page }: StepProps) {
  const isOffline = useSelector(getIsOffline);
  const buttonOf = (choice: Choice, primary: boolean) => (
    <StepButton {...choice} primary={primary} disabled={needsNetwork && isOffline} onPress={() => choice.onPress()} />
  );
  const foot = (
    <>
      {buttonOf(main, true)}
      {second && buttonOf(second, false)}
    </>
  );
  return (
    <StepPage key={title} title={title} onBack={page.onBack} worksOffline={!needsNetwork} foot={foot}>
      {paragraphs?.map((text) => text && <StepText key={text} text={text} />)}
      {page.children}
      <StepPicture>{picture}</StepPicture>
      {note && <StepText text={note} />}
      {link && (
        // An iPhone's screen reader taps the corner of the whole text, which may lie beside the link.
        <StepText style={styles.link} onPress={() => openURL(link.url)}>
          <StepLink text={link.text} />
        </StepText>
      )}
    </StepPage>
  );
}

/** Such a phone needs its room for the texts and the buttons. */
const isSmallPhone = isSmallAndroid || isIPhone55sSE;

export const Drawing = ({ name, isKept }: { readonly name: IllustrationName; readonly isKept?: boolean }) =>
  isSmallPhone && !isKept ? null : <StepDrawing name={name} />;

/** The box of the edition, among the family's pictures. */
const memories = byEdition({ ulo, crh, pvo });

export const Memories = () =>
  isSmallPhone ? null : <Image aria-hidden source={memories} resizeMode="cover" style={styles.memories} />;

const styles = StyleSheet.create({
  link: { alignSelf: 'center', textAlign: 'center' },
  memories: { width: '100%', height: isTablet ? 260 : 200, borderRadius: 20 },
});
