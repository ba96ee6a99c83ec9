// The Bluetooth of the phones, and the air between them and the boxes.
import type { Box } from '../box/box';
import type { Phone } from '../phones/phones';
import type { PhoneReports, RadioEvent, RadioRequest } from '../phones/record';
import type { World } from '../world/world';
import { type CharacteristicName, ONBOARDING_SERVICE, type Peripheral, peripheralOf, UUIDS } from './peripheral';

export const mishaps = ['fail', 'hold', 'delay'] as const;

export interface RadioFault {
  readonly operation: RadioRequest['operation'];
  readonly characteristic?: CharacteristicName;
  readonly mishap: (typeof mishaps)[number];
  readonly delayMs?: number;
  /** How many pass before the first is met. */
  after: number;
  times: number;
}

const LARGEST_MTU = 512;

const tell = (phone: Phone, detail: RadioEvent) => phone.tell({ event: 'radio', detail });

export class Radio {
  faults: RadioFault[] = [];
  /** The services that each scanning phone looks for. */
  readonly #scans = new Map<Phone, readonly string[]>();
  /**
   * A box has one phone at a time, though a phone may have several boxes.
   */
  readonly #links = new Map<Peripheral, Phone>();

  constructor(private readonly world: World) {}

  /**
   * Each request is answered through `call`, by which the phone can match the two. Errors thrown
   * on the way become an answer too, so they do not reach the caller.
   */
  obey(phone: Phone, { call, ...request }: PhoneReports['radio']): void {
    const answer = (outcome: object) => phone.tell({ event: 'radioAnswer', detail: { call, ...outcome } });
    /** Android tells twice of an attempt to connect that has failed. */
    const fail = (error: string) => {
      answer({ error });
      if (request.operation === 'connect') tell(phone, { name: 'disconnect', id: request.id ?? '' });
    };
    const carryOut = () => {
      try {
        answer({ value: this.#carryOut(phone, request) });
      } catch (error) {
        fail((error as Error).message);
      }
    };
    const fault = this.#faultFor(request);
    // A mishap of `hold` matches no branch: the request is neither carried out nor answered. A
    // delayed one meets the state of the world at the end of the delay, not that of its arrival.
    if (!fault) carryOut();
    else if (fault.mishap === 'fail') fail(`Peripheral ${request.operation} failure: ${request.id}`);
    else if (fault.mishap === 'delay') setTimeout(carryOut, fault.delayMs);
  }

  isConnected(box: Box): boolean {
    return this.#links.has(peripheralOf(this.world, box));
  }

  /** Ends the connection of a box, if it has one. */
  drop(box: Box): void {
    const peripheral = peripheralOf(this.world, box);
    // The phone is looked up before the link is deleted, as it could not be told of the
    // disconnection otherwise.
    const phone = this.#links.get(peripheral);
    this.#links.delete(peripheral);
    peripheral.part();
    if (phone) tell(phone, { name: 'disconnect', id: peripheral.id });
  }

  endScans(): void {
    for (const phone of [...this.#scans.keys()]) this.#endScan(phone);
  }

  /** A phone whose adapter is not on scans no more, and loses its boxes. */
  followAdapters(): void {
    const isOff = ({ record }: Phone) => record.bluetooth !== 'on';
    // These scans end silently, without the last round of boxes and the `scanStopped` that
    // `#endScan` gives.
    for (const phone of [...this.#scans.keys()]) if (isOff(phone)) this.#scans.delete(phone);
    for (const [{ box }, phone] of [...this.#links]) if (isOff(phone)) this.drop(box);
  }

  /**
   * Forgets faults, scans and links without telling the phones.
   */
  reset(): void {
    this.faults = [];
    this.#scans.clear();
    this.#links.clear();
  }

  get #inReach() {
    if (this.world.edition.key !== 'ulo') return [];
    const near = [...this.world.boxes.values()].filter(({ isPlugged, isInHouse }) => isPlugged && isInHouse);
    // The newest is heard first: whoever looks for a box has most likely just unpacked it.
    return near.reverse().map((box) => peripheralOf(this.world, box));
  }

  #faultFor({ operation, characteristic }: RadioRequest) {
    const fault = this.faults.find(
      (one) =>
        one.times > 0 &&
        one.operation === operation &&
        (!one.characteristic || UUIDS[one.characteristic] === characteristic),
    );
    // With `after` 2 and `times` 1, two matching requests pass while `after` falls to 0. The third
    // meets the fault and uses it up, and from then on the search above skips it. While one fault
    // still waits, later ones that match the same request are not reached.
    if (!fault || fault.after-- > 0) return undefined;
    fault.times--;
    return fault;
  }

  #carryOut(phone: Phone, request: RadioRequest): unknown {
    const { operation, id = '' } = request;
    // The state can be asked for, and a scan stopped, while the adapter is off. The operations
    // below the next check need it on.
    if (operation === 'checkState') return tell(phone, { name: 'state', state: phone.record.bluetooth });
    if (operation === 'stopScan') return this.#endScan(phone);
    if (phone.record.bluetooth !== 'on') throw new Error('Bluetooth is not on');
    if (operation === 'scan') {
      this.#scans.set(phone, request.services ?? []);
      return this.#advertise(phone);
    }

    // A box that is unplugged or out of the house is not found here, so `isConnected` gives false
    // for it even if its link still stands.
    const peripheral = this.#inReach.find((one) => one.id === id);
    const isLinked = !!peripheral && this.#links.get(peripheral) === phone;
    if (operation === 'isConnected') return isLinked;
    // An iPhone names the device in its errors.
    if (!peripheral) throw new Error(`Could not find peripheral ${id}.`);
    if (operation === 'disconnect')
      return isLinked ? this.drop(peripheral.box) : tell(phone, { name: 'disconnect', id });
    if (operation === 'connect') {
      // The newcomer takes the box over, and a phone that held it hears of a disconnection.
      // Connecting again from the same phone keeps its subscription and its place in the list of
      // networks.
      if (!isLinked) this.drop(peripheral.box);
      // `Map.set` returns the map, which `void` keeps out of the answer.
      return void this.#links.set(peripheral, phone);
    }
    if (!isLinked) throw new Error('The peripheral is not connected');
    return this.#exchange(phone, peripheral, request);
  }

  #exchange(phone: Phone, peripheral: Peripheral, { operation, size = 0, value = [], ...at }: RadioRequest) {
    const { id, advertisement, characteristics } = peripheral;
    if (operation === 'retrieveServices')
      return { ...advertisement, characteristics: characteristics.map(({ name: _, ...listed }) => listed) };
    // A request for 600 is granted 512, and one for 185 gets 185.
    if (operation === 'requestMTU') return Math.min(size, LARGEST_MTU);

    // Service and characteristic must both match, so a box that keeps its characteristics under
    // another service, or omits one, ends in the error below.
    const found = characteristics.find((one) => one.service === at.service && one.characteristic === at.characteristic);
    if (!found) throw new Error('There is no such characteristic');
    if (operation === 'read') return peripheral.read(found.name);
    if (operation === 'write') return peripheral.write(found.name, value);
    // Whatever operation is left by now counts as a wish for notifications, which `connection`
    // alone offers.
    if (found.name !== 'connection') throw new Error('This characteristic notifies nothing');
    // There is one subscriber per box: a new one replaces the last, and `drop` clears it through
    // `part`.
    peripheral.subscriber = (bytes) =>
      tell(phone, { name: 'value', id, characteristic: found.characteristic, value: bytes });
    return undefined;
  }

  #advertise(phone: Phone) {
    const wanted = this.#scans.get(phone);
    // An empty list of services finds every advertising box in reach.
    if (!wanted || (wanted.length > 0 && !wanted.includes(ONBOARDING_SERVICE))) return;
    for (const { isAdvertising, advertisement } of this.#inReach) {
      if (isAdvertising) tell(phone, { name: 'discover', peripheral: advertisement });
    }
  }

  /** A box that was plugged in meanwhile is still heard. */
  #endScan(phone: Phone) {
    // This must come before the deletion, because `#advertise` looks up the wanted services in
    // `#scans`.
    this.#advertise(phone);
    if (this.#scans.delete(phone)) tell(phone, { name: 'scanStopped' });
  }
}
