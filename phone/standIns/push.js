// The push service's native module. The package's own JavaScript runs, and a test raises events with `emit`.
const { NativeModules } = require('react-native');

const listeners = new Map();
const answers = { getPushSubscriptionId: 'subscription', getPushSubscriptionToken: 'token' };

const listen = (event) => (listener) => {
  listeners.set(event, listener);
  return { remove: () => listeners.delete(event) };
};

NativeModules.OneSignal = new Proxy(
  { emit: (event, payload) => listeners.get(event)?.(payload) },
  {
    get(module, name) {
      if (typeof name === 'symbol' || name === 'then') return undefined;
      module[name] ??= /^on[A-Z]/.test(name) ? listen(name) : jest.fn(async () => answers[name]);
      return module[name];
    },
  },
);
