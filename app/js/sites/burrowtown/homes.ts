import { dayIn, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { toLatin } from '#kits/sites/latin.ts';
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { type Guest, type Resident, residents } from './residents.ts';
import { hoods } from './town.ts';

/** A page that the visitor has built. */
export interface CustomPage {
  title: string;
  author: string;
  hood: string;
  design: string;
  text: string;
  plates: readonly string[];
  /** A snapshot of the town's album. */
  photo?: string;
  date: string;
}

const keys = {
  pages: 'orvane_burrowtown_pages',
  guests: 'orvane_burrowtown_res_gb_v1',
  hits: 'orvane_burrowtown_res_hits_v1',
} as const;

/** A stored record whose keys are pages. */
const readRecord = <T>(key: string): Record<string, T> =>
  readStored<Record<string, T>>(key, {}, (empty, stored) =>
    stored && typeof stored === 'object' && !Array.isArray(stored) ? (stored as Record<string, T>) : empty,
  );

export const baseUrl = siteAddress('burrowtown');
export const loadCustomPages = (): Record<string, CustomPage> =>
  Object.fromEntries(Object.entries(readRecord<CustomPage>(keys.pages)).filter(([, page]) => page?.hood));
export const loadGuestbooks = (): Record<string, Guest[]> => readRecord(keys.guests);

export const guestsOf = (slug: string): Guest[] => {
  const list = ownValue(loadGuestbooks(), slug);
  return Array.isArray(list) ? list : [];
};

export function findResidentByUrl(address: string): Resident | undefined {
  const text = address.toLowerCase();
  const last = readAddress(text).path.split('/').at(-1);
  return residents.find(({ slug }) => slug === text || slug === last);
}

export function findCustomPageByUrl(address: string): { key: string; page: CustomPage } | null {
  const text = address.toLowerCase();
  const found = Object.entries(loadCustomPages()).find(
    ([key]) => text.includes(key.toLowerCase()) && !residents.some(({ slug }) => slug === key.toLowerCase()),
  );
  return found ? { key: found[0], page: found[1] } : null;
}

export function addGuestbookEntry(slug: string, author: string, text: string): boolean {
  const entry = takeEntry(
    { author, text },
    { author: { limit: 40, instead: 'Гость из Сети' }, text: { limit: 600, required: true } },
  );
  if (!entry) return false;
  const dated = { ...entry, date: `${dayIn('11.1998')} ${timeOfDay()}` };
  return writeStored(keys.guests, { ...loadGuestbooks(), [slug]: [...guestsOf(slug), dated] });
}

export function bumpResidentHits({ slug, baseHits = 1000 }: Pick<Resident, 'slug' | 'baseHits'>): number {
  const hits = readRecord<number>(keys.hits);
  const count = (Number(ownValue(hits, slug)) || 0) + 1;
  writeStored(keys.hits, { ...hits, [slug]: count }, { quietly: true });
  return baseHits + count;
}

/** What a page is called in its address: Latin letters, digits and dashes. */
export const keyFrom = (name: string): string =>
  toLatin(name.toLowerCase())
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-+|-+$/g, '')
    .slice(0, 24);

const ownPaths = ['homestead', 'themes', ...Object.keys(hoods), ...residents.map(({ slug }) => slug)];

/** Why a page cannot have this key; nothing when it can. A page is found by its key anywhere in an address. */
export function keyProblem(key: string): string {
  if (key.length < 3 || !/[a-z]/.test(key)) return 'Адресу нужны хотя бы три знака, и среди них буква.';
  if ([`${baseUrl}/~`, ...ownPaths].some((path) => path.includes(key)))
    return `Адрес «${key}» занят самим городком. Выберите другой.`;
  const taken = Object.keys(loadCustomPages());
  if (taken.includes(key)) return `По адресу «${key}» уже стоит дом. Выберите другой.`;
  const neighbour = taken.find((other) => other.includes(key) || key.includes(other));
  return neighbour ? `Адрес «${key}» не отличить от соседнего «${neighbour}». Выберите другой.` : '';
}

/** Answers whether the page now stands; another one is never replaced. */
export function buildPage(key: string, page: CustomPage): boolean {
  if (keyProblem(key)) return false;
  return writeStored(keys.pages, { ...loadCustomPages(), [key]: page });
}

/** Puts a house in the place of the old one: address, guests and visits stay. */
export const rebuildPage = (key: string, page: CustomPage): boolean =>
  Object.hasOwn(loadCustomPages(), key) && writeStored(keys.pages, { ...loadCustomPages(), [key]: page });

/** The address is free again, and whoever builds there next finds no guests of another. */
export function takeDownPage(key: string): boolean {
  const without = <T>(record: Record<string, T>) =>
    Object.fromEntries(Object.entries(record).filter(([at]) => at !== key));
  if (!writeStored(keys.pages, without(loadCustomPages()))) return false;
  writeStored(keys.guests, without(loadGuestbooks()));
  writeStored(keys.hits, without(readRecord<number>(keys.hits)), { quietly: true });
  return true;
}
