/*
 * Turns an address into a section of the site and its parameters. The Section type is derived from
 * the keys of sections, so a key added there won't compile until russian has a word for it too.
 */
import { readAddress } from '#shell/sites/address.ts';

export const sections = {
  home: 'Home',
  news: 'News',
  download: 'Download',
  features: 'Features',
  gallery: 'Gallery',
  tutorials: 'Tutorials',
  faq: 'FAQ',
  shop: 'Shop',
  community: 'Community',
  about: 'About',
  guestbook: 'Guestbook',
} as const;
export type Section = keyof typeof sections;

/** What the words of the menu mean, for those who read the mirror. */
export const russian: Record<Section, string> = {
  home: 'причал',
  news: 'новости',
  download: 'скачать',
  features: 'что умеет',
  gallery: 'галерея',
  tutorials: 'уроки',
  faq: 'вопросы',
  shop: 'лавка',
  community: 'форум',
  about: 'о нас',
  guestbook: 'гости',
};

/**
 * Other names that lead to a section, looked up before the sections themselves.
 */
const aliases: Record<string, Section> = { docs: 'tutorials', discussion: 'community' };

export interface Route {
  sec: Section;
  params: Record<string, string>;
}

/** Unknown names, and anything deeper than one, lead home. */
export function section(url: string): Route {
  // The whole address is lowercased, parameter values included, so ids compared with them must be
  // lowercase.
  const { path, parameters: params } = readAddress(url.toLowerCase(), { plusIsBlank: false });
  const name = path.slice(1);
  // Own keys only, so a path such as /constructor isn't taken for a section.
  const known = Object.hasOwn(aliases, name) ? aliases[name]! : name;
  return { sec: Object.hasOwn(sections, known) ? (known as Section) : 'home', params };
}
