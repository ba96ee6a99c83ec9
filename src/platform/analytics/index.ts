import { buildConfig } from '@/config/build';

export type Attributes = Readonly<Record<string, unknown>>;

interface Sender {
  appKey?: string;
  customerId?: string;
  readonly dimensions: Record<number, string>;
}

/** Exists only while analytics are on, so that nothing can be sent or kept for later while they are off. */
let sender: Sender | undefined;

async function post(url: string, name: string, attributes: Attributes, { appKey, customerId, dimensions }: Sender) {
  await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...(appKey && { Authorization: `Key ${appKey}` }) },
    body: JSON.stringify({ name, attributes, customerId, dimensions }),
  });
}

/** The analytics service. It is off at every start, and an event that does not arrive is not sent again. */
export const analytics = {
  setEnabled(isEnabled: boolean, appKey?: string) {
    sender = isEnabled ? { dimensions: {}, ...sender, appKey } : undefined;
  },
  tagEvent(name: string, attributes: Attributes) {
    const url = buildConfig.ANALYTICS_URL;
    if (sender && url) post(url, name, attributes, sender).catch(() => {});
  },
  setCustomerId(id: string) {
    if (sender) sender.customerId = id;
  },
  setCustomDimension(index: number, value: string) {
    if (sender) sender.dimensions[index] = value;
  },
};
