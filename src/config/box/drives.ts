/** How a box with two drives uses them. */
export const DRIVE_MODE = { span: 'span', mirror: 'mirror' } as const;

/** The keys of their texts. */
export const DRIVE_MODE_LABELS = { span: 'device-drive-span', mirror: 'device-drive-mirror' } as const;
