// The television in the family's living room. How a phone speaks to one is not known, so commands and events are
// relayed as they are named in `phones/record.ts`.
import type { Phone } from '../phones/phones';
import type { CastCommand, CastEvent, CastMedia } from '../phones/record';

const IDLE = { playerState: 1 };
const PLAYING = { playerState: 2 };
const PAUSED = { playerState: 3 };

export const screenStates = ['playing', 'finished', 'failed'] as const;

/** What the screen says of the video with this number. The position counts from the beginning of the video. */
export interface Sighting {
  readonly serial: number;
  readonly state: (typeof screenStates)[number];
  readonly position: number;
}

export class Television {
  refusesSessions = false;
  lastSent?: CastMedia;
  #sender?: Phone;
  #media?: CastMedia;
  /** Counts the videos, so that late word of one is not taken for the next. */
  #serial = 0;
  #isPaused = false;
  /** The whole second that was last reported; none before the video has begun. */
  #second?: number;

  /** What the screen has to show. */
  get programme() {
    return { serial: this.#serial, media: this.#media, isPaused: this.#isPaused, isConnected: !!this.#sender };
  }

  obey(phone: Phone, command: CastCommand) {
    if (command.name === 'connect') return this.#connect(phone);
    if (command.name === 'disconnect') {
      if (command.stopsPlayback) this.#show(undefined);
      return this.#part(phone, 'SessionEnded');
    }
    if (phone !== this.#sender) return;
    if (command.name === 'load') return this.#show(command.media);
    if (command.name === 'stop') return this.#show(undefined);
    if (!this.#media) return;
    this.#isPaused = command.name === 'pause';
    this.#tell({ name: 'MediaStatusUpdated', value: this.#isPaused ? PAUSED : PLAYING });
  }

  see({ serial, state, position }: Sighting) {
    if (serial !== this.#serial || !this.#media) return;
    if (state !== 'playing') {
      this.#show(undefined);
      return this.#tell({ name: 'MediaPlaybackEnded', value: { ...IDLE, hasFailed: state === 'failed' } });
    }
    if (this.#isPaused || Math.floor(position) === this.#second) return;
    if (this.#second === undefined) {
      this.#tell({ name: 'MediaStatusUpdated', value: PLAYING });
      this.#tell({ name: 'MediaPlaybackStarted' });
    }
    this.#second = Math.floor(position);
    this.#tell({ name: 'MediaProgressUpdated', value: position });
  }

  /** Ends the session from this side. */
  drop(): void {
    this.#show(undefined);
    if (this.#sender) this.#part(this.#sender, 'SessionEnded');
  }

  reset(): void {
    this.drop();
    this.refusesSessions = false;
    this.lastSent = undefined;
  }

  #connect(phone: Phone) {
    phone.set({ castState: 'Connecting' });
    this.#tell({ name: 'SessionStarting' }, phone);
    if (this.refusesSessions) return this.#part(phone, 'SessionStartFailed');
    if (this.#sender !== phone) this.drop();
    this.#sender = phone;
    phone.set({ castState: 'Connected' });
    this.#tell({ name: 'SessionStarted' });
  }

  #part(phone: Phone, name: 'SessionEnded' | 'SessionStartFailed') {
    if (this.#sender === phone) this.#sender = undefined;
    phone.set({ castState: 'NotConnected' });
    this.#tell({ name }, phone);
  }

  #show(media: CastMedia | undefined) {
    this.#serial++;
    this.#media = media;
    this.lastSent = media ?? this.lastSent;
    this.#isPaused = false;
    this.#second = undefined;
  }

  #tell(detail: CastEvent, phone = this.#sender) {
    phone?.tell({ event: 'cast', detail });
  }
}
