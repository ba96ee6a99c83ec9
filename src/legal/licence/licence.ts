import type { LegalDocument } from '../wording';

/** The end-user licence agreement. "br" is a second code of Portuguese, and "se" one of Swedish. */
export const licence: LegalDocument = {
  wordings: {
    br: () => import('./texts/pt').then(({ pt }) => pt),
    cs: () => import('./texts/cs').then(({ cs }) => cs),
    de: () => import('./texts/de').then(({ de }) => de),
    el: () => import('./texts/el').then(({ el }) => el),
    en: () => import('./texts/en').then(({ en }) => en),
    es: () => import('./texts/es').then(({ es }) => es),
    fi: () => import('./texts/fi').then(({ fi }) => fi),
    fr: () => import('./texts/fr').then(({ fr }) => fr),
    it: () => import('./texts/it').then(({ it }) => it),
    ja: () => import('./texts/ja').then(({ ja }) => ja),
    ko: () => import('./texts/ko').then(({ ko }) => ko),
    pl: () => import('./texts/pl').then(({ pl }) => pl),
    pt: () => import('./texts/pt').then(({ pt }) => pt),
    ro: () => import('./texts/ro').then(({ ro }) => ro),
    ru: () => import('./texts/ru').then(({ ru }) => ru),
    se: () => import('./texts/sv').then(({ sv }) => sv),
    sv: () => import('./texts/sv').then(({ sv }) => sv),
    zh: () => import('./texts/zh').then(({ zh }) => zh),
    'zh-CN': () => import('./texts/zh-CN').then(({ zhCN }) => zhCN),
  },
  firstNumbers: {
    ja: 1956,
    ko: 978,
    nl: 1630,
    pl: 2120,
    pt: 2609,
    ro: 2283,
    ru: 3922,
    se: 1304,
    sk: 2935,
    sv: 1141,
    tr: 3098,
  },
};
