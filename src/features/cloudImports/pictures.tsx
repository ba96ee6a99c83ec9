import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { colors } from '@/components/theme/colors';
import type { CloudProvider } from '@/store/state/box/deviceApps';

/** Plain signs stand for the providers, whose logos are theirs. */
const SIGNS: Readonly<Record<CloudProvider, readonly [IconName, ground: string]>> = {
  googlePhotos: ['photos', '#D9553F'],
  googleDrive: ['box', '#2E8B57'],
  dropbox: ['files', '#2563D9'],
};

export function ProviderPicture({ provider }: { readonly provider: CloudProvider }) {
  const [name, backgroundColor] = SIGNS[provider];
  return (
    <View style={[styles.centred, styles.provider, { backgroundColor }]}>
      <Icon name={name} size={20} color={colors.white} />
    </View>
  );
}

/** Stands for the import in the list of apps. It fills its parent. */
export const ImportPicture = ({ isChecked }: { readonly isChecked: boolean }) => (
  <View style={[StyleSheet.absoluteFill, styles.centred, styles.import]}>
    <Icon name="imported" size={34} color={colors.white} />
    {isChecked && (
      <View testID="import-check" style={[styles.centred, styles.check]}>
        <Icon name="check" size={12} bold color={colors.greenSuccess} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  provider: { width: 36, height: 36, borderRadius: 9 },
  import: { backgroundColor: colors.default },
  check: {
    position: 'absolute',
    right: 5,
    bottom: 5,
    width: 18,
    height: 18,
    borderRadius: 9,
    backgroundColor: colors.white,
  },
});
