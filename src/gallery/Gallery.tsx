/*
 * Draws the specimens of one shelf on a page, below rows of options for shelf, theme, edition,
 * text size and language. Shelf, theme and text size are read from the address at the start and
 * written back on each choice, and the theme is also passed on to the store. The language is kept
 * outside this component, and the specimens are mounted afresh when it changes. A new edition
 * loads the whole page again, because modules read it while they load.
 */
import { useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Page } from '@/components/page/Page';
import type { Shelf } from '@/components/testing/specimens';
import { SmallLabel } from '@/components/text/Label';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { themeStyles, useTheme } from '@/components/theme/useTheme';
import type { ThemeName } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { showLanguage, useLanguage } from '@/i18n/currentLanguage';
import { languages } from '@/i18n/languages';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { EDITIONS } from './edition';

/** Texts are the only elements that are given a direction. */
const DOUBLE_TEXT = ':is([data-testid="specimens"], [aria-modal]) [dir="auto"] { zoom: 2 }';

/**
 * Works on a copy of the current address and keeps the other choices: from
 * `?shelf=Buttons&theme=dark`, setting theme to black gives `?shelf=Buttons&theme=black`.
 */
function addressWith(name: string, value: string) {
  const address = new URL(location.href);
  address.searchParams.set(name, value);
  return address;
}

/** A choice that stands in the address, so that every view has a link: `?shelf=Buttons&theme=dark&text=double`. */
function useChoice(name: string, preset: string) {
  // Read once, on mounting. The preset stands in only when the name is absent, and the value is
  // not compared with the options, so users of it must cope with one they do not know.
  const [value, setValue] = useState(() => new URLSearchParams(location.search).get(name) ?? preset);
  const onChoose = (chosen: string) => {
    // Replacing the entry neither loads the page nor adds a step to the browser's history. It does
    // not render anything either, hence the state beside it.
    history.replaceState(null, '', addressWith(name, chosen));
    setValue(chosen);
  };
  return { name, value, onChoose };
}

/** Every component in every state, theme and edition. */
export function Gallery({ shelves }: { readonly shelves: readonly Shelf[] }) {
  const { bgClr, borderClr, textClr } = useTheme();
  // Sorting happens in place, but on the new array that map returns, so the shelves passed in keep
  // their order.
  const titles = shelves.map(({ title }) => title).sort();
  const shelf = useChoice('shelf', titles[0] ?? '');
  const theme = useChoice('theme', 'black');
  const text = useChoice('text', 'normal');
  const language = useLanguage();
  // A title in the address that matches no shelf leaves the page with its choices and no
  // specimens.
  const specimens = shelves.find(({ title }) => title === shelf.value)?.specimens ?? {};

  // Runs before the browser paints, so a theme from the address is sent to the store ahead of the
  // first picture. A name that is no theme is not sent, and the store keeps the one it has.
  useLayoutEffect(() => {
    if (theme.value in themeStyles) store.dispatch(actions.settingsActions.onSetThemeColor(theme.value as ThemeName));
  }, [theme.value]);

  return (
    <Page style={bgClr.tertiary}>
      {text.value === 'double' && <style>{DOUBLE_TEXT}</style>}
      <ScrollView contentContainerStyle={[styleAtoms.tabletLandscapeWidth, styles.content]}>
        <View style={styles.choices}>
          <Choice {...shelf} options={titles} />
          <Choice {...theme} options={Object.keys(themeStyles)} />
          <Choice
            name="edition"
            value={PROJECT_TYPE}
            options={EDITIONS}
            onChoose={(edition) => location.assign(addressWith('edition', edition))}
          />
          <Choice {...text} options={['normal', 'double']} />
          <Choice name="language" value={language} options={Object.keys(languages)} onChoose={showLanguage} />
        </View>
        {Object.entries(specimens).map(([caption, Specimen]) => (
          <View key={`${caption} ${language}`}>
            <SmallLabel role="heading" text={caption} style={[styles.caption, textClr.quaternary]} />
            <View testID="specimens" style={[styles.specimen, bgClr.primary, borderClr.quaternary]}>
              <Specimen />
            </View>
          </View>
        ))}
      </ScrollView>
    </Page>
  );
}

/**
 * What useChoice returns fills all of this but the options, which is why its result can be spread
 * into a Choice.
 */
interface ChoiceProps {
  readonly name: string;
  readonly value: string;
  readonly options: readonly string[];
  readonly onChoose: (option: string) => void;
}

/**
 * Keeps no state of its own: the marked option follows from value alone, so a press shows only
 * after the owner has changed it. A value that is not among the options marks none.
 */
function Choice({ name, value, options, onChoose }: ChoiceProps) {
  const { bgClr, textClr } = useTheme();
  return (
    <View role="radiogroup" aria-label={name} style={styles.choice}>
      <SmallLabel text={name} style={[styles.name, textClr.quaternary]} />
      <View style={styles.options}>
        {options.map((option) => (
          <Touchable
            key={option}
            role="radio"
            aria-checked={option === value}
            onPress={() => onChoose(option)}
            style={[styles.option, option === value ? { backgroundColor: textClr.primary.color } : bgClr.secondary]}
          >
            <SmallLabel text={option} style={option === value ? textClr.transparent : textClr.primary} />
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/**
 * The fixed width of the name makes the options of every row begin at the same place.
 */
const styles = StyleSheet.create({
  content: { gap: 24, paddingVertical: 16 },
  choices: { gap: 8, paddingHorizontal: 16 },
  choice: { flexDirection: 'row' },
  name: { width: 68, paddingTop: 8 },
  options: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  option: { paddingHorizontal: 12, paddingVertical: 8, borderRadius: 16 },
  caption: { paddingHorizontal: 16, paddingBottom: 8, fontWeight: '600' },
  specimen: { borderTopWidth: 1, borderBottomWidth: 1 },
});
