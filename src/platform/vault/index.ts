export const vault = {
  get: async (name: string): Promise<string | null> => null,
  set: async (name: string, text: string) => {},
  remove: async (name: string) => {},
};
