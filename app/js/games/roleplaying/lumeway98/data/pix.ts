/** From the paths of files to their stems, which are the keys of the tables. */
export const byStem = (files: Readonly<Record<string, string>>): Readonly<Record<string, string>> =>
  Object.fromEntries(Object.entries(files).map(([path, picture]) => [path.replace(/^.*\/(.*)\.png$/, '$1'), picture]));
