// The form of a page that tells one thing and offers a way on, and the pictures that it may show.
import { type ComponentProps, type ReactNode, useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import box from '@/assets/ulo/devices/ulo.png';
import { Icon, type IconName } from '@/components/icons/Icon';
import { useDrawingColor } from '@/components/list/Illustration';
import { UloSpinner } from '@/components/page/Spinner';
import { STEP_PICTURE_SIZE, StepButton, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { LiveRegion } from '@/components/text/LiveRegion';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { stayAwake } from '@/platform/awake';

export interface Exit {
  readonly text: string;
  readonly onPress: () => unknown;
}

interface NoticeProps {
  readonly title: string;
  readonly texts?: readonly string[];
  /** Stands below the texts. */
  readonly children?: ReactNode;
  readonly picture?: ReactNode;
  readonly primary?: Exit;
  readonly secondary?: Exit;
  /** In place of the way out around the page. */
  readonly onBack?: () => void;
  /** Stands at the other end of the bar. */
  readonly right?: ReactNode;
}

export function Notice({ title, texts = [], children, picture, primary, secondary, onBack, right }: NoticeProps) {
  const foot = (primary || secondary) && (
    <>
      {primary && <StepButton text={primary.text} testID="notice-primary" onPress={() => primary.onPress()} />}
      {secondary && (
        <StepButton
          primary={false}
          text={secondary.text}
          testID="notice-secondary"
          onPress={() => secondary.onPress()}
        />
      )}
    </>
  );
  return (
    <StepPage title={title} onBack={onBack} right={right} foot={foot} worksOffline>
      {texts.map((text) => (
        <StepText key={text} text={text} />
      ))}
      {children}
      <StepPicture>{picture}</StepPicture>
    </StepPage>
  );
}

/**
 * Some steps take minutes, in which nobody touches the phone. One that fell asleep would stand still there, and could lose
 * the box.
 */
export function Waiting(props: ComponentProps<typeof UloSpinner>) {
  useEffect(stayAwake, []);
  return <UloSpinner {...props} />;
}

interface BoxPictureProps {
  readonly size?: number;
  /** Stands above the box. */
  readonly sign?: IconName | 'waiting';
  /** Stands below it. */
  readonly caption?: string;
}

export function BoxPicture({ size = STEP_PICTURE_SIZE, sign, caption }: BoxPictureProps) {
  const { tintClr } = useTheme();
  return (
    <View style={styles.picture}>
      {sign && (
        // The drawing has air above the box, into which the sign moves down.
        <View style={[styles.sign, { marginBottom: -size / 4 }]}>
          {sign === 'waiting' ? <Waiting size={40} /> : <Icon name={sign} size={48} style={tintClr.theme} />}
        </View>
      )}
      <Image source={box} aria-hidden style={{ width: size, height: size }} />
      {caption && <Caption text={caption} />}
    </View>
  );
}

/** It changes while the page stays, so a screen reader is told. */
export const Caption = ({ text }: { readonly text: string }) => (
  <LiveRegion text={text} style={styles.caption}>
    <StepText text={text} style={styles.centred} />
  </LiveRegion>
);

/** As wide as the circle behind a drawing. */
const EMBLEM_SIZE = STEP_PICTURE_SIZE * 0.88;

/** A large sign in a circle. */
export function Emblem({ name }: { readonly name: IconName }) {
  const { tintClr } = useTheme();
  const backgroundColor = `${useDrawingColor()}1f`;
  return (
    <View style={[styles.emblem, { backgroundColor }]}>
      <Icon name={name} size={EMBLEM_SIZE / 2} style={tintClr.theme} />
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center' },
  sign: { height: 48 },
  caption: { minHeight: 64, paddingTop: space[2] },
  centred: { textAlign: 'center' },
  emblem: {
    width: EMBLEM_SIZE,
    height: EMBLEM_SIZE,
    borderRadius: EMBLEM_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
