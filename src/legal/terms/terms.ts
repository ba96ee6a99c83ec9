/*
 * Ties each language code to a loader for its text of the terms and, for some codes, to a number.
 * Evaluating this module runs none of the loaders; calling one imports that language's text module
 * and resolves to the named export picked out of it, so the export name there and the name
 * destructured here must agree. A failed import reaches the caller as a rejected promise. IS_ULO
 * selects one of two number tables, once, when the module is evaluated; it has no effect on which
 * text a code loads.
 */
import { IS_ULO } from '@/config/flags';
import type { LegalDocument } from '../wording';

/** The terms of the store of apps, the same in all editions. "br" is a second code of Portuguese, and "se" one of Swedish. */
export const terms: LegalDocument = {
  wordings: {
    ar: () => import('./texts/ar').then(({ ar }) => ar),
    // Resolves to the very same array as pt, since a module is evaluated once however many loaders
    // import it. An edit to the Portuguese text therefore changes both codes.
    br: () => import('./texts/pt').then(({ pt }) => pt),
    // Has a loader but no entry in either firstNumbers table, as is also the case for de and fr.
    // Code that looks up a number has to cope with an absent key even when the language has a
    // text.
    cs: () => import('./texts/cs').then(({ cs }) => cs),
    da: () => import('./texts/da').then(({ da }) => da),
    de: () => import('./texts/de').then(({ de }) => de),
    el: () => import('./texts/el').then(({ el }) => el),
    en: () => import('./texts/en').then(({ en }) => en),
    es: () => import('./texts/es').then(({ es }) => es),
    // Has a number just in the table used when IS_ULO is false; ar is the reverse, with a number
    // just when it is true.
    fi: () => import('./texts/fi').then(({ fi }) => fi),
    fr: () => import('./texts/fr').then(({ fr }) => fr),
    hu: () => import('./texts/hu').then(({ hu }) => hu),
    it: () => import('./texts/it').then(({ it }) => it),
    ja: () => import('./texts/ja').then(({ ja }) => ja),
    ko: () => import('./texts/ko').then(({ ko }) => ko),
    nb: () => import('./texts/nb').then(({ nb }) => nb),
    nl: () => import('./texts/nl').then(({ nl }) => nl),
    pl: () => import('./texts/pl').then(({ pl }) => pl),
    pt: () => import('./texts/pt').then(({ pt }) => pt),
    ro: () => import('./texts/ro').then(({ ro }) => ro),
    ru: () => import('./texts/ru').then(({ ru }) => ru),
    // Shares its text with sv but not its number: with IS_ULO true, se has 7238 and sv has 7395.
    // Replacing one code by the other before a lookup in firstNumbers would thus give a different
    // result, though the text stays the same.
    se: () => import('./texts/sv').then(({ sv }) => sv),
    sk: () => import('./texts/sk').then(({ sk }) => sk),
    sv: () => import('./texts/sv').then(({ sv }) => sv),
    tr: () => import('./texts/tr').then(({ tr }) => tr),
    // Loads a different module from 'zh-CN', so a change to one Chinese text has to be carried
    // over to the other by hand. The export of the second is spelled zhCN because a hyphen can't
    // stand in an identifier.
    zh: () => import('./texts/zh').then(({ zh }) => zh),
    'zh-CN': () => import('./texts/zh-CN').then(({ zhCN }) => zhCN),
  },
  firstNumbers: IS_ULO
    ? { ar: 154, da: 1407, el: 3140, en: 1878, ko: 4398, nb: 4712, ru: 6298, se: 7238, sv: 7395, zh: 622, 'zh-CN': 308 }
    : {
        da: 1564,
        el: 3297,
        en: 2194,
        fi: 2352,
        ko: 4555,
        nb: 5030,
        ru: 6612,
        se: 7552,
        sv: 7709,
        zh: 938,
        'zh-CN': 779,
      },
};
