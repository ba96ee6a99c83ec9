/*
 * Drives a running simulator through its controls and checks what the app would then see over
 * HTTP. One simulator serves the whole file and is reset before each test, so a test reads the
 * registry again to learn the addresses of a box. `registry` gives those addresses, and `ping`
 * reduces a call to one of them to a box id, a status or `DEAD`. The last group repeats the fault
 * tests against a second world that is called within the process.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { ways } from '../box/box';
import type { Controls } from '../controls/table';
import { owner, partner } from '../family';
import { startInProcess } from '../inProcess';
import { startForTest, type TestSimulator } from '../testKit';

/**
 * Maps each way to the field of a box's `network` in the registry that holds its address.
 * `pingAll` goes through `ways` and looks the fields up here.
 */
const ADDRESSES = { name: 'internalDNSName', local: 'internalURL', forwarded: 'portForwardURL', relay: 'proxyURL' };
const FAMILY_BOX = 'crh-box-0001';
/**
 * Stands for a call that was rejected without any reply. A reply with an error gives its status
 * number instead, so the two can't be confused.
 */
const DEAD = 'no answer';

let simulator: TestSimulator;
let controls: Controls;

beforeAll(async () => {
  simulator = await startForTest({ photos: 3 });
  ({ controls } = simulator);
});
afterAll(() => simulator.close());
// A reset puts back boxes, members, networks and faults, so no test depends on what an earlier one
// changed.
beforeEach(() => controls.reset());

const as = async (person: string) => ({ headers: { authorization: `Bearer ${await controls.tokenFor({ person })}` } });

/**
 * The token and the path name the same person, so each registry is read by the one it belongs to.
 */
const registry = async (person = owner.id) =>
  (await (await fetch(`${simulator.url}/cloud/device/v1/user/${person}`, await as(person))).json()).data;

/** The id of the box that answers at an address, or else what happens there. */
const ping = (address: string, init: RequestInit = simulator) =>
  fetch(`${address}/sdk/v1/device?fields=id`, init).then(
    async (reply) => (reply.ok ? (await reply.json()).id : reply.status),
    () => DEAD,
  );

/**
 * The results keep the order of `ways`, whichever call ends first. Without `init`, `ping` falls
 * back to the simulator's own headers.
 */
const pingAll = (network: Record<string, string>, init?: RequestInit) =>
  Promise.all(ways.map((way) => ping(network[ADDRESSES[way]] as string, init)));

/** Opens the channel as a new browser does. */
async function newBrowser() {
  // The script is fetched without a cookie, so the reply sets one for a new phone.
  const script = await fetch(`${simulator.url}/simulator/phone.js`);
  // Drops the cookie's attributes: `a=7; Path=/` becomes `a=7`, and the phone's id below is then
  // `7`.
  const cookie = script.headers.get('set-cookie')?.split(';')[0] as string;
  return { phone: cookie.split('=')[1], headers: { ...simulator.headers, cookie } };
}

describe('the ways to a box', () => {
  test.each(ways)('"%s" is taken away alone, given back, and moved', async (way) => {
    const [{ network }] = await registry();
    // A closed relay still replies, with 503, while any other closed way gives no reply at all.
    // For `local` this expects `DEAD` in its place and the family's box in the other three.
    const withoutIt = ways.map((each) => (each !== way ? FAMILY_BOX : way === 'relay' ? 503 : DEAD));
    const everywhere = ways.map(() => FAMILY_BOX);

    await controls.closeWay({ way });
    expect(await pingAll(network)).toEqual(withoutIt);
    // Only the relay counts as the connection to the cloud, so closing another way leaves
    // `cloudConnected` true.
    expect(await registry()).toMatchObject([{ cloudConnected: way !== 'relay' }]);
    await controls.openWay({ way });
    expect(await pingAll(network)).toEqual(everywhere);

    await controls.moveWay({ way });
    // `network` was read before the move, so it still has the old address, which must now fail
    // just as a closed way does. The registry, read anew on the next line, must already give the
    // new one.
    expect(await pingAll(network)).toEqual(withoutIt);
    expect(await pingAll((await registry())[0].network)).toEqual(everywhere);
  });

  // Each list follows the order of `ways`. WiFi without a name is the one at home, where all four
  // ways work. From another WiFi or a cellular network only the last two do.
  test.each([
    [{ type: 'wifi' }, [FAMILY_BOX, FAMILY_BOX, FAMILY_BOX, FAMILY_BOX]],
    [{ type: 'wifi', name: 'Café' }, [DEAD, DEAD, FAMILY_BOX, FAMILY_BOX]],
    [{ type: 'cellular' }, [DEAD, DEAD, FAMILY_BOX, FAMILY_BOX]],
    [{ type: 'none' }, [DEAD, DEAD, DEAD, DEAD]],
  ] as const)('a phone on %j finds %j, and another phone stays at home', async (on, found) => {
    const [{ network }] = await registry();
    const [away, other] = [await newBrowser(), await newBrowser()];
    await controls.setNetwork({ phone: away.phone, ...on });
    // The cookie in `away.headers` tells the simulator which phone is calling; `fetch` ignores the
    // extra `phone` field.
    expect(await pingAll(network, away)).toEqual(found);
    expect(await ping(network.internalURL, other)).toBe(FAMILY_BOX);
  });

  test('a network that is set for every phone also holds for the next one, until the reset', async () => {
    const [{ network }] = await registry();
    // No phone is named here, and the browser is made only afterwards, so it must take its network
    // from the setting for all.
    await controls.setNetwork({ type: 'cellular' });
    expect(await ping(network.internalURL, await newBrowser())).toBe(DEAD);
    await controls.reset();
    expect(await ping(network.internalURL, await newBrowser())).toBe(FAMILY_BOX);
  });
});

test('a second box has its own owner, members and plug', async () => {
  const ada = await controls.addPerson({ email: 'ada@example.com', firstName: 'Ada' });
  const { id: box, network } = await controls.addBox({ owner: ada.email, model: 'briskal', firmware: '7.1.0-12' });
  expect(await registry(ada.id)).toMatchObject([
    { deviceId: box, type: 'briskal', firmware: { wiri: '7.1.0-12' }, ownerAccess: true },
  ]);
  // The default headers belong to the family's owner, who isn't a member of Ada's box yet.
  expect(await ping(network.proxyURL)).toBe(403);

  await controls.setMember({ box, person: owner.id, status: 'PENDING_APPROVAL' });
  // `toMatchObject` also compares the length of a list, so `{}` stands for the family's box and
  // requires exactly two entries. A pending member sees the box listed but is still refused by it.
  expect(await registry()).toMatchObject([{}, { attachedStatus: 'PENDING_APPROVAL', ownerAccess: false }]);
  expect(await ping(network.proxyURL)).toBe(403);
  await controls.setMember({ box, person: owner.id, status: 'APPROVED' });
  expect(await ping(network.proxyURL)).toBe(box);

  await controls.unplug({ box });
  expect([await ping(network.proxyURL), await ping(simulator.box)]).toEqual([DEAD, FAMILY_BOX]);

  // Without `box` this is about the family's box, the only one that the partner belongs to, so the
  // registry becomes empty.
  await controls.setMember({ person: partner.id, status: 'NONE' });
  expect(await registry(partner.id)).toEqual([]);
  await controls.reset();
  expect([await registry(), await registry(partner.id)]).toMatchObject([[{ deviceId: FAMILY_BOX }], [{}]]);
});

// Each row gives a control, an input it must refuse and a part of the message. `constructor` is a
// name that plain objects inherit, so it must not pass for a control.
test.each([
  ['unplug', { box: 'nowhere' }, 'There is no box "nowhere"'],
  ['unplug', { boxId: FAMILY_BOX }, 'There is no input "boxId"'],
  ['closeWay', { way: 'door' }, '"Address" is one of'],
  ['seedPhotos', { photos: -1 }, 'needs a whole number'],
  ['setMember', { status: 'NONE' }, 'always a member'],
  ['setPhone', { changes: { wings: 2 } }, 'A phone has no field "wings"'],
  ['addFault', { match: 'a', status: 7 }, 'between 200 and 599'],
  ['constructor', {}, 'There is no such control'],
])('%s refuses %j', async (name, input, message) => {
  await expect(controls[name as 'unplug'](input as never)).rejects.toThrow(message);
});

test('the control page shows names as text', async () => {
  await controls.addBox({ name: '<img src=x>' });
  const { overview } = await (await fetch(`${simulator.url}/simulator/state`)).json();
  expect(overview).toContain('&lt;img src=x&gt;');
  expect(overview).not.toContain('<img');
});

test('one part of a batch fails, and the parts around it are answered', async () => {
  const { box, headers } = simulator;
  // Writes one part of the batch: its own headers, a blank line, then a whole GET request. The ids
  // `id`, `name` and `size` double as the requested fields, which lets a fault pick out a single
  // part.
  const part = (fields: string) =>
    `--b\r\nContent-Id: ${fields}\r\n\r\nGET /sdk/v2/files/root?fields=${fields} HTTP/1.1\r\nAuthorization: ${headers.authorization}\r\n\r\n`;
  // Only the second part has `fields=name` in its address, so the expected statuses are 200, 403,
  // 200.
  await controls.addFault({ match: 'fields=name', isPart: true, status: 403 });
  const reply = await fetch(`${box}/sdk/v1/batch`, {
    method: 'POST',
    headers: { ...headers, 'content-type': 'multipart/mixed; boundary=b' },
    body: `${['id', 'name', 'size'].map(part).join('')}--b--`,
  });
  // The parts' status lines are inside the body, so the statuses are read from its text and not
  // from `reply.status`.
  expect((await reply.text()).match(/(?<=HTTP\/1.1 )\d+/g)).toEqual(['200', '403', '200']);
});

describe.each(['at a port', 'in this process'])('faults %s', (where) => {
  // Gives both variants the same `controls` and `read`. The second makes a new world at each call,
  // which the `beforeEach` above doesn't reset, so its faults must be set through the controls
  // returned with it.
  async function start() {
    if (where === 'at a port')
      return {
        controls,
        read: (signal?: AbortSignal) => fetch(`${simulator.box}/sdk/v1/device`, { ...simulator, signal }),
      };
    const { world, fetch: ownFetch, controls: own } = await startInProcess({ photos: 0, data: simulator.data });
    const headers = { authorization: `Bearer ${world.tokenFor(owner)}` };
    const address = `${world.box.addressOf('relay')}/sdk/v1/device`;
    return { controls: own, read: (signal?: AbortSignal) => ownFetch(address, { headers, signal }) };
  }

  test('a cut reply begins well and fails in its body', async () => {
    const { controls, read } = await start();
    // `times: 1` uses the fault up with the first call, so the second read below gets a whole
    // reply.
    await controls.addFault({ match: '/sdk', isCut: true, times: 1 });
    const reply = await read();
    // The status arrives before the cut, so `fetch` itself succeeds and only reading the body
    // fails.
    expect(reply.status).toBe(200);
    await expect(reply.text()).rejects.toThrow();
    expect(await (await read()).json()).toHaveProperty('id');
  });

  test('of two calls, the one that meets silence ends only when its caller gives up', async () => {
    const { controls, read } = await start();
    await controls.addFault({ match: '/sdk', isSilent: true, times: 1 });
    const patience = new AbortController();
    // Either call may be the one that meets the silence, so each is reduced to its status or the
    // name of its error.
    const ends = [1, 2].map(() =>
      read(patience.signal).then(
        ({ status }) => status,
        ({ name }) => name,
      ),
    );
    // Waits until one call has been answered, and the read after it shows that the fault is spent.
    // Aborting earlier could end both calls.
    await Promise.race(ends);
    await read();
    patience.abort();
    // Sorting compares the values as text, which puts 200 before `AbortError` whichever call came
    // first.
    expect((await Promise.all(ends)).sort()).toEqual([200, 'AbortError']);
  });

  test('a call passes the faults of other methods and of parts', async () => {
    const { controls, read } = await start();
    // Both faults match the path of the GET that follows, so only their method and `isPart` can
    // keep them from it.
    await controls.addFault({ match: '/sdk', method: 'PUT', status: 500 });
    await controls.addFault({ match: '/sdk', isPart: true, status: 500 });
    expect((await read()).status).toBe(200);
  });
});
