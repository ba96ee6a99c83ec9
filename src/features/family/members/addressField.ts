// The addresses to invite to the box. The text is edited as on the sharing pages, and contacts can also be unticked.
import { EMAILS_SEPARATOR } from '@/config/constants';
import { type Addresses, chosen, hasInvalidEntry, NO_ADDRESSES } from '@/features/sharing/form/address';

interface AddressField extends Addresses {
  readonly selectedFromContactsCount: number;
}

export const EMPTY_FIELD: AddressField = { ...NO_ADDRESSES, selectedFromContactsCount: 0 };

export const isSendable = ({ value, error }: AddressField) => !!value.trim() && !error && !hasInvalidEntry(value);

/** The list of contacts shows what fits the last words. */
export const picked = (field: AddressField, address: string, name?: string): AddressField => ({
  ...chosen(field, address, field.searchValue, name),
  selectedFromContactsCount: field.selectedFromContactsCount + 1,
});

export function unpicked(field: AddressField, address: string): AddressField {
  const pieces = field.value.split(EMAILS_SEPARATOR);
  const place = pieces.indexOf(address);
  const value = pieces.map((piece, index) => (index === place ? '' : piece)).join(EMAILS_SEPARATOR);
  const selectedFromContactsCount = Math.max(0, field.selectedFromContactsCount - 1);
  return { value, searchValue: '', error: hasInvalidEntry(value), selectedFromContactsCount };
}
