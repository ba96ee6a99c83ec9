/*
 * Checks the addresses that each edition and flavour gets, and the rule for which addresses may
 * leave the app. The links are fixed on import, so load brings in the module once per build and
 * system. The last two groups belong together: the links of the ULO build must pass isOpenable,
 * and the table after it pins what isOpenable accepts.
 */
import { expect, test } from 'vitest';
import type { BuildConfig } from '../build';
import { loadAs } from '../loadAs';
import { isOpenable } from './isOpenable';

const load = (build: Partial<BuildConfig>, os: 'android' | 'ios' = 'android') =>
  loadAs({ build, phone: { os } }, () => import('./links'));

const ULO = { PROJECT_TYPE: 'ulo' } as const;
const CRH = { PROJECT_TYPE: 'crh' } as const;
const PVO = { PROJECT_TYPE: 'pvo' } as const;
/**
 * Strevon is a flavour of PVO, not a fourth edition: the project type stays "pvo" and only the
 * flag is added.
 */
const STREVON = { ...PVO, IS_STREVON: true } as const;

test.each([
  [ULO, 'CUSTOMER_SUPPORT_LINK', ''],
  [CRH, 'CUSTOMER_SUPPORT_LINK', '/contact.aspx'],
  [CRH, 'CONNECTION_TYPE_INFO_ICON', '/knowledgebase/answer.aspx?ID=18978'],
  [PVO, 'CONNECTION_TYPE_INFO_ICON', '/app/answers/detail/a_id/29489'],
  [STREVON, 'CONNECTION_TYPE_INFO_ICON', '/app/answers/detail/a_id/30137'],
  [PVO, 'SERVICES_LINK', '/knowledgebase/answer.aspx?ID=20915&s='],
  [PVO, 'HELP_FREE_SPACE_ON_DEVICE_LINK', undefined],
] as const)('%j: the path of %s', async (build, name, expected) => {
  // Scheme and host are cut off, so the hosts can change without touching the table. A link that
  // is null ends up as undefined through the optional call, which is what the last row expects.
  expect((await load(build))[name]?.replace(/^https:\/\/[^/]+/, '')).toBe(expected);
});

test('every edition has a web client for each environment', async () => {
  const clients = new Set<string>();
  for (const edition of [ULO, CRH, PVO]) {
    for (const PROJECT_ENV of ['dev1', 'staging', 'prod'] as const) {
      clients.add((await load({ ...edition, PROJECT_ENV })).CURRENT_WEB_CLIENT_URL);
    }
  }
  // Three editions times three environments. The set drops duplicates, so two builds sharing a web
  // client would make it smaller.
  expect(clients.size).toBe(9);
});

test('release notes: none for ULO, a site of its own for the Strevon flavour', async () => {
  const { SOFTWARE_VERSION_LINKS: plain } = await load(PVO);
  const { SOFTWARE_VERSION_LINKS: strevon } = await load(STREVON);
  expect(plain.ulo).toBeUndefined();
  // The flavour may move only the PVO column.
  expect(strevon.crh).toBe(plain.crh);
  expect(strevon.pvo).not.toBe(plain.pvo);
});

test.each(['android', 'ios'] as const)('every link opens on %s', async (os) => {
  // Two exports are left out: the Office addresses, whose schemes isOpenable does not list, and a
  // switch that is no address.
  const { MS_OFFICE_URLS: _, DISABLE_REGISTER_ULO: __, ...links } = await load(ULO, os);
  // Some exports are tables of links, so their values are taken out one level deep. A null link
  // adds nothing.
  const addresses = Object.values(links).flatMap((link) =>
    typeof link === 'string' ? link : Object.values(link ?? {}),
  );
  expect(addresses.filter((address) => !isOpenable(address))).toEqual([]);
});

// The scheme must stand at the very start and is compared in lower case. A leading space, a line
// break inside the scheme or no scheme at all gives no match, while "file" and "intent" match but
// are not in the list.
test.each([
  ['https://example.com/help', true],
  ['HTTP://example.com', true],
  ['mailto:ada@example.com', true],
  ['tel:+41123456789', true],
  ['sorelo://rating', true],
  ['javascript:alert(1)', false],
  ['java\nscript:alert(1)', false],
  [' https://example.com', false],
  ['file:///etc/passwd', false],
  ['intent://scan#Intent;end', false],
  ['//example.com', false],
  ['', false],
])('%j may leave the app: %s', (address, expected) => {
  expect(isOpenable(address)).toBe(expected);
});
