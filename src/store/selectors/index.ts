// The one module from which screens and workflows import their selectors.
export * from './connection';
export * from './device';
export * from './media';
export * from './navigation';
export * from './requests';
export * from './session';
