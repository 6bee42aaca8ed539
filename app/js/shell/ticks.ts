import { layOver, readStored, writeStored } from '../lib/stored.ts';
import type { List, ListView } from './controls/create-list.ts';
import { registerSavedKeys } from './saved-keys.ts';

const storageKey = 'orvane_ticks';
registerSavedKeys('ticks', {
  title: ['Галочки в меню программ', 'Ticks in the menus of programs'],
  keys: [storageKey],
});

const allTicks = () => readStored<Record<string, unknown>>(storageKey, {}, (_, stored) => ({ ...Object(stored) }));

/** What is ticked in the menus of a program: whatever is set in this record is so again the next evening. */
export function keptTicks<T extends Record<string, unknown>>(program: string, defaults: T): T {
  return new Proxy(layOver(defaults, allTicks()[program]), {
    set(ticks, name, value) {
      const isNew = Reflect.get(ticks, name) !== value;
      Reflect.set(ticks, name, value);
      if (isNew) writeStored(storageKey, { ...allTicks(), [program]: ticks });
      return true;
    },
  });
}

/** The same for fields that an object has already: they are kept from now on, and have their last values. */
export function keepTicks<T extends object>(owner: T, program: string, names: readonly (keyof T & string)[]): void {
  const ticks = keptTicks(program, Object.fromEntries(names.map((name) => [name, owner[name]])));
  for (const name of names) {
    Object.defineProperty(owner, name, {
      enumerable: true,
      get: () => ticks[name],
      set: (value) => {
        ticks[name] = value;
      },
    });
  }
}

/** The same for the way in which a list shows its things. Answers what a menu chooses one with. */
export function keepView(program: string, list: Pick<List<never>, 'view'>): (view: ListView) => void {
  const kept = keptTicks(`${program}/list`, { view: list.view });
  list.view = kept.view;
  return (view) => {
    list.view = kept.view = view;
  };
}

/** The same for bars that a menu shows and hides. */
export function keepBars(program: string, bars: Readonly<Record<string, HTMLElement>>): void {
  const shown = keptTicks(`${program}/bars`, Object.fromEntries(Object.keys(bars).map((name) => [name, true])));
  for (const [name, bar] of Object.entries(bars)) {
    bar.hidden = !shown[name];
    const noteChange = () => {
      shown[name] = !bar.hidden;
    };
    new MutationObserver(noteChange).observe(bar, { attributeFilter: ['hidden'] });
  }
}
