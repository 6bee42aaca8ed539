/*
 * Reads and writes the favourites as one whole list in storage. `addFavorite` reads the list,
 * changes it and writes it back, so the first addition also stores the starting list, in the
 * language of that moment; a later change of language no longer exchanges it.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { i18n } from '#shell/texts.ts';
import { addressOf, inEnglish } from './english-sites.ts';

export interface Place {
  title: string;
  address: string;
}

const storageKey = 'orvane_voyant_favorites_v1';
const russianOnes: readonly Place[] = [
  { title: 'Lookwell: найдётся почти всё', address: siteAddress('lookwell', '/') },
  { title: 'Knowlary, свободная энциклопедия', address: siteAddress('knowlary', '/') },
  { title: "Чат Lanternroom '98", address: siteAddress('lanternroom', '/') },
  { title: 'Quipstack: анекдоты каждый день', address: siteAddress('quipstack', '/') },
  { title: 'Библиотека Bookloft', address: siteAddress('bookloft', '/') },
];

/** Until somebody has changed the list, it holds what the language in use can read. */
const firstOnes = (): Place[] =>
  i18n.getLanguage() === 'ru'
    ? [...russianOnes]
    : inEnglish.map((site) => ({ title: site[2], address: addressOf(site) }));

/**
 * `Object(value)` turns null and undefined into an empty object, so a broken entry fails the test
 * instead of throwing.
 */
const isPlace = (value: unknown): value is Place =>
  typeof Object(value).title === 'string' && typeof Object(value).address === 'string';

/**
 * A stored array counts even when it is empty: whoever removes all favourites does not get the
 * first ones back.
 */
export const favorites = (): Place[] =>
  readStored(storageKey, { list: firstOnes() }, (first, stored) =>
    Array.isArray(Object(stored).list) ? { list: Object(stored).list.filter(isPlace) } : first,
  ).list;

export const keepFavorites = (list: readonly Place[]): boolean => writeStored(storageKey, { list });

/** The newest stands last; an address that is there already only changes its name. */
export function addFavorite(place: Place): boolean {
  const list = favorites();
  const known = list.find(({ address }) => address === place.address);
  // `known` is an object inside `list`, so the new name is saved with it and its place stays.
  if (known) known.title = place.title;
  else list.push(place);
  return keepFavorites(list);
}
