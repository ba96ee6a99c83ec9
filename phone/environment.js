const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

/** Gives each test file a simulator of its own, the build record that leads to it, and React Native's engine of layout. */
module.exports = class extends ReactNativeEnvironment {
  async setup() {
    await super.setup();
    const { simulatedRecord } = await import('../scripts/shared/buildRecord.mjs');
    const { startSimulator } = await import('../scripts/shared/servers.mjs');
    this.simulator = await startSimulator({ photos: 40 });
    this.global.__BUILD__ = simulatedRecord('crh', this.simulator.address);
    this.global.SIMULATOR = this.simulator.address;
    this.global.YOGA = (await import('yoga-layout')).default;
  }

  async teardown() {
    await this.simulator?.stop();
    await super.teardown();
  }
};
