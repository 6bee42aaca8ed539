/*
 * Answers which component owns a stored key or database, and under which group and title the user
 * sees it. Ownership comes from the registered saved keys, with `other` catching the rest; the
 * group is taken from the registration or worked out from the id. The same lookups are handed to
 * the conversion of foreign saves, so imported keys are sorted like local ones.
 */
import { findProgram } from '../programs.ts';
import { ownerOfDatabase, ownerOfKey, savedComponents } from '../saved-keys.ts';
import { findSite } from '../sites/registry.ts';
import { addTexts, inLanguage, type TextPair } from '../texts.ts';
import { convertForeign, type ForeignSaves } from './foreign.ts';

addTexts({
  'backup.group.system': ['Система', 'System'],
  'backup.group.programs': ['Программы', 'Programs'],
  'backup.group.internet': ['Интернет', 'Internet'],
  'backup.group.games': ['Игры', 'Games'],
  'backup.group.other': ['Прочее', 'Other'],
});

/**
 * One list gives both the order at run time and the type below; each member also ends a text key
 * above.
 */
export const groups = ['system', 'programs', 'internet', 'games', 'other'] as const;
export type Group = (typeof groups)[number];

export interface Component {
  id: string;
  group: Group;
  title: TextPair;
}

/** Owns whatever nobody has registered, so that nothing stored is ever left out. */
const other: Component = { id: 'other', group: 'other', title: ['Прочие данные', 'Other data'] };

/**
 * Menus that are not listed here lead to 'programs'.
 */
const groupOfMenu: Partial<Record<string, Group>> = {
  games: 'games',
  internet: 'internet',
  communications: 'internet',
};

/**
 * The first match wins: a registered group, the `game_` prefix, a known site, then the program's
 * menu. An id that matches nothing, with no program found, ends as 'programs'.
 */
function groupOf(id: string, group: Group | undefined): Group {
  if (group) return group;
  if (id.startsWith('game_')) return 'games';
  if (findSite(id)) return 'internet';
  return groupOfMenu[findProgram(id)?.menu ?? ''] ?? 'programs';
}

/** Which stored keys and databases belong together, and what the user calls them. */
export const BackupCatalog = {
  componentOfKey: (key: string): string => ownerOfKey(key) ?? other.id,
  componentOfDb: (name: string): string => ownerOfDatabase(name) ?? other.id,

  // `other` is answered first because it is not registered. An unknown id gives undefined.
  byId(id: string): Component | undefined {
    if (id === other.id) return other;
    const [, saved] = savedComponents().find(([component]) => component === id) ?? [];
    return saved && { id, group: groupOf(id, saved.group), title: saved.title };
  },

  /** Within the label of a set the name stands without what explains it: "Pingle" for "Pingle: contacts and messages". */
  nameOf({ title }: Component, isInLabel = false): string {
    const name = inLanguage(title);
    return isInLabel ? (name.split(': ')[0] ?? name) : name;
  },

  convertForeign: (exported: unknown): ForeignSaves | undefined =>
    convertForeign(exported, { componentOfKey: BackupCatalog.componentOfKey, labelOf }),
};

/**
 * Falls back to the bare id, so a label can be made even for an unknown component.
 */
function labelOf(id: string): string {
  const component = BackupCatalog.byId(id);
  return component ? BackupCatalog.nameOf(component, true) : id;
}

declare global {
  interface Window {
    BackupCatalog?: typeof BackupCatalog;
  }
}
window.BackupCatalog = BackupCatalog;
