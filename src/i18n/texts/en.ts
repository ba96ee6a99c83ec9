/** English, the source of all other languages. */
export const en = {
  'welcome-to-ulo': 'Welcome to {{productName}}',
  hello: 'Hello {{userName}}',
} as const;
