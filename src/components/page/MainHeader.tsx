import { StyleSheet } from 'react-native';
import { MainHeaderComponent as FlowHeader, type HeaderProps } from './FlowHeader';

interface MainHeaderProps extends HeaderProps {
  /** No navigation bar stands above it. */
  readonly styleWithoutHeader?: boolean;
}

/** The large heading of a page that guides through a step, with room above and below. */
export const MainHeaderComponent = ({ styleWithoutHeader, style, ...texts }: MainHeaderProps) => (
  <FlowHeader {...texts} style={[styleWithoutHeader ? styles.withoutBar : styles.underBar, style]} />
);

const styles = StyleSheet.create({
  underBar: { paddingTop: 65, paddingBottom: 30 },
  // The page has left room for the status bar.
  withoutBar: { paddingTop: 25, paddingBottom: 15 },
});
