/** A scheme that the user made and named himself is kept as `custom:` and its name. */
const mark = 'custom:';

export const customScheme = (name: string): string => mark + name;
export const customNameOf = (scheme: string): string | undefined =>
  scheme.startsWith(mark) ? scheme.slice(mark.length) : undefined;
