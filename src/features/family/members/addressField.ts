// The one text in which the addresses to invite stand. The contacts filter on its last entry, and write into it.
import { EMAILS_SEPARATOR } from '@/config/constants';
import { email, parseMultipleEmailsPrivateShare } from '@/store/people/emails';

export interface AddressField {
  readonly value: string;
  /** Filters the contacts. */
  readonly searchValue: string;
  /** The line under the field tells of an invalid entry. It does not come up while the person types. */
  readonly error: boolean;
  readonly selectedFromContactsCount: number;
}

export const EMPTY_FIELD: AddressField = { value: '', searchValue: '', error: false, selectedFromContactsCount: 0 };

const SHORTEST_KEPT_SEARCH = 2;

const hasInvalidEntry = (text: string) => !parseMultipleEmailsPrivateShare(text).every(email);
const lastEntryOf = (text: string) => text.split(/[ ,;:]/).at(-1) ?? '';

export const isSendable = ({ value, error }: AddressField) => !!value.trim() && !error && !hasInvalidEntry(value);

export const typed = (field: AddressField, value: string): AddressField => ({
  ...field,
  value,
  searchValue: lastEntryOf(value).toLowerCase(),
});

export function left(field: AddressField): AddressField {
  const error = hasInvalidEntry(field.value);
  const value = error || !lastEntryOf(field.value) ? field.value : field.value + EMAILS_SEPARATOR;
  const last = lastEntryOf(value).toLowerCase();
  return { ...field, value, error, searchValue: last.length >= SHORTEST_KEPT_SEARCH ? last : '' };
}

const written = (field: AddressField, pieces: readonly string[], step: number): AddressField => {
  const value = pieces.join(EMAILS_SEPARATOR);
  const selectedFromContactsCount = Math.max(0, field.selectedFromContactsCount + step);
  return { value, searchValue: '', error: hasInvalidEntry(value), selectedFromContactsCount };
};

/** The address takes the place of the entry that was begun. */
export function picked(field: AddressField, address: string): AddressField {
  const kept = field.value.slice(0, field.value.length - lastEntryOf(field.value).length);
  const pieces = (kept + address + EMAILS_SEPARATOR).split(EMAILS_SEPARATOR);
  const once = pieces.filter((piece, index) => !email(piece) || pieces.indexOf(piece) === index);
  return written(field, once, 1);
}

export function unpicked(field: AddressField, address: string): AddressField {
  const pieces = field.value.split(EMAILS_SEPARATOR);
  const place = pieces.indexOf(address);
  const rest = pieces.map((piece, index) => (index === place ? '' : piece));
  return written(field, rest, -1);
}
