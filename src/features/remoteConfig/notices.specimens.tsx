/*
 * Shows the notices with made-up content, for looking at them outside the app. One specimen keeps
 * its own open state and lets a card lead to its page; the other supplies the state that
 * WhatsNewPage draws from.
 */
import { useState } from 'react';
import { doNothing, type Shelf, Stage, Suppose } from '@/components/testing/specimens';
import type { WhatsNewBody } from '@/store/state/app/configuration';
import { NoticeCard, RemoteNotice } from './notices';
import { WhatsNewPage } from './update/WhatsNewPage';

/**
 * Fills every part that RemoteNotice can draw. Each inner array is one numbered line made of runs,
 * so the space or comma between two runs has to be part of a text.
 */
const NOTICE = {
  title: 'Time to move',
  headerDescription: 'Support for your device ends next spring. Your photos stay where they are.',
  list: {
    listHeader: 'What to do until then',
    listItems: [
      [{ text: 'Copy your photos', isBold: true }, { text: ' to a USB drive or to your computer.' }],
      [{ text: 'Tell your family', isBold: true }, { text: ', so that they can save theirs.' }],
    ],
  },
  footerText: 'Thank you for the years together.',
  actionButton: { title: 'Learn more', url: 'https://example.com' },
};

function Notices() {
  // Takes the place of the store: pressing the first card opens the page, and closing the page
  // leads back to the cards.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Stage height={600}>
      <NoticeCard title={NOTICE.title} text="Tap to learn what this means for you." onPress={() => setIsOpen(true)} />
      <NoticeCard title="Maintenance on Sunday" text="Sharing may pause for an hour." onDismiss={doNothing} />
      {isOpen && (
        <RemoteNotice content={NOTICE} buttonTestID="notice" onAction={doNothing} onClose={() => setIsOpen(false)} />
      )}
    </Stage>
  );
}

const whatsNewBody: WhatsNewBody = {
  releaseDate: 'June 3, 2026',
  releaseVersion: '4.2',
  whatsNew: {
    releaseHeaderDescription: 'This version finds your photos faster.',
    features: [{ featureName: 'Go to any month', featureBody: [{ type: 0, text: 'Tap the calendar, and pick one.' }] }],
  },
};
/**
 * Shaped like the app's state, with the slice name as its key.
 */
const WITH_NEWS = { whatsNew: { showWhatsNewPopUp: true, whatsNewBody } };

const WhatsNew = () => (
  <Stage height={760}>
    <Suppose slices={WITH_NEWS}>
      <WhatsNewPage />
    </Suppose>
  </Stage>
);

export default {
  title: 'Notices',
  specimens: { 'NoticeCard, RemoteNotice': Notices, WhatsNewPage: WhatsNew },
} satisfies Shelf;
