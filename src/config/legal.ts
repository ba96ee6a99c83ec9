/** The version of the licence agreement that this build asks for: the number of the document. */
export const EULA_VERSION = '4078-705022-A09';
