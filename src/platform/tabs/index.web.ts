import { onlyTab, type Tabs } from './types';

const NAME = 'sorelo-session';

function browserTabs(): Tabs {
  // A channel does not hear its own messages, so one serves for both telling and listening.
  const channel = new BroadcastChannel(NAME);
  return {
    alone: async (step) => navigator.locks.request(NAME, step),
    tellOfSession: () => channel.postMessage(null),
    onSessionChange(listener) {
      channel.addEventListener('message', listener);
      return () => channel.removeEventListener('message', listener);
    },
  };
}

/** A page without locks has no secure origin. It cannot seal either, so its tabs have no stored session to share. */
export const tabs: Tabs = 'locks' in navigator ? browserTabs() : onlyTab;
