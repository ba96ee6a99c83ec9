import { type Box, type Membership, type Way, ways } from '../../box/box';
import { collector, receivers } from '../../collector';
import { nameOf, type Person } from '../../family';
import type { Fault } from '../../http/faults';
import { type Html, html } from '../../http/html';
import type { Phone } from '../../phones/phones';
import { HOME_NETWORK } from '../../phones/record';
import type { World } from '../../world/world';
import type { Controls } from '../table';

const WAYS: Readonly<Record<Way, string>> = {
  name: 'Local name',
  local: 'Local address',
  forwarded: 'Forwarded port',
  relay: 'Relay',
};

const MEMBERSHIPS: Readonly<Record<Membership, string>> = {
  APPROVED: 'member',
  PENDING_APPROVAL: 'waiting',
  DENIED: 'denied',
};

const NETWORKS = [
  ['Home', { type: 'wifi', name: HOME_NETWORK.name }],
  ['Café', { type: 'wifi', name: 'Café' }],
  ['Cellular', { type: 'cellular', name: undefined }],
  ['Offline', { type: 'none', name: undefined }],
] as const;

/** A button that works a control with its input filled in. With `isOn` it is a switch. */
const shortcut = <Name extends keyof Controls>(
  label: string,
  name: Name,
  input: Parameters<Controls[Name]>[0],
  isOn?: boolean,
) => html`<button data-control="${name}" data-input="${JSON.stringify(input ?? {})}"
  ${isOn !== undefined && html`aria-pressed="${String(isOn)}"`}>${label}</button>`;

const row = (main: string, note: string, end?: Html | false) =>
  html`<li><span>${main} <small>${note}</small></span>${end}</li>`;

function boxCard({ people }: World, box: Box) {
  const { id, name, model, firmware, isPlugged, openWays, members, owner } = box;
  const member = ([person, status]: [string, Membership]) =>
    row(
      nameOf(people.find(person) ?? { id: person, email: person }),
      person === owner.id ? 'owner' : MEMBERSHIPS[status],
      status === 'PENDING_APPROVAL' && shortcut('Approve', 'setMember', { box: id, person, status: 'APPROVED' }),
    );
  const waySwitch = (way: Way) =>
    shortcut(WAYS[way], openWays.has(way) ? 'closeWay' : 'openWay', { box: id, way }, openWays.has(way));

  return html`<article aria-label="${name}" class="${isPlugged ? 'on' : 'off'}">
    <header><h3>${name}</h3>${shortcut(isPlugged ? 'Unplug' : 'Plug in', isPlugged ? 'unplug' : 'plug', { box: id })}</header>
    <p>${id} · ${model} · ${firmware}</p>
    <div class="switches">${ways.map(waySwitch)}</div>
    <ul>${[...members].map(member)}</ul>
  </article>`;
}

function phoneCard({ id, name, isOpen, record, reports }: Phone) {
  const choice = ([label, network]: (typeof NETWORKS)[number]) => {
    const isOn = network.type === record.network.type && network.name === record.network.name;
    return shortcut(label, 'setNetwork', { phone: id, ...network }, isOn);
  };
  // What the app has stored long ago would fill the card.
  const { firstTexts: _, ...told } = record;
  return html`<article aria-label="${name}" class="${isOpen ? 'on' : 'off'}">
    <header><h3>${name}</h3><small>${isOpen ? 'app is open' : 'app is closed'}</small></header>
    <div class="switches">${NETWORKS.map(choice)}</div>
    <pre tabindex="0">${Object.entries(told).map(([name, value]) => `${name}: ${JSON.stringify(value)}\n`)}</pre>
    ${reports.length > 0 && html`<p>Last handed over: ${reports.at(-1)?.kind}</p>`}
  </article>`;
}

const personRow = (person: Person) => row(nameOf(person), person.firstName ? person.email : 'no name yet');

const faultRow = ({ match, ...rest }: Fault) => row(match, JSON.stringify(rest));

/** How many POSTs the overview shows of each service, and how much of each. */
const LATEST = 3;
const EXCERPT = 300;

function receivedCard(world: World) {
  const { received } = world.state(collector);
  const service = (receiver: (typeof receivers)[number]) => {
    const posts = received[receiver];
    const latest = posts.slice(-LATEST).map(({ text }) => `${text.slice(0, EXCERPT) || '(empty)'}\n`);
    return html`<header><h3>${receiver} <small>${String(posts.length)} received</small></h3>
      ${posts.length > 0 && shortcut('Forget', 'clearReceived', { receiver })}</header>
      ${posts.length > 0 && html`<pre tabindex="0">${latest}</pre>`}`;
  };
  return html`<article aria-label="Received">${receivers.map(service)}</article>`;
}

/** Who and what exists. */
export function overview(world: World): Html {
  const { boxes, phones, people, faults } = world;
  return html`
    ${faults.pending.length > 0 && html`<h2>Faults</h2><article><ul>${faults.pending.map(faultRow)}</ul></article>`}
    <h2>Boxes</h2>${[...boxes.values()].map((box) => boxCard(world, box))}
    <h2>Phones</h2>${phones.all.map(phoneCard)}
    ${phones.all.length === 0 && html`<article><p>Every browser that opens the app appears here.</p></article>`}
    <h2>People</h2><article><ul>${people.all.map(personRow)}</ul></article>
    <h2>Sent by the app</h2>${receivedCard(world)}`;
}
