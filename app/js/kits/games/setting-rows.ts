import type { Setting } from './panels.ts';
import type { Settings } from './saves.ts';
import type { Line } from './words.ts';

/** The names of all settings of one kind. */
type Named<Values, Kind> = { [Name in keyof Values]: Values[Name] extends Kind ? Name : never }[keyof Values] & string;

/** Rows for `panels.options` over what a game keeps; `changed` is called when picture or sound have to follow. */
export function settingRows<Values extends object>(settings: Settings<Values>, changed: () => void = () => {}) {
  const over = <Kind extends boolean | number | string>(name: Named<Values, Kind>, label: Line) => ({
    label,
    get: () => settings.values[name] as Kind,
    set: (value: Kind) => {
      settings.change({ [name]: value } as Partial<Values>);
      changed();
    },
  });
  return {
    /** Ten steps, unless the game counts otherwise. */
    level: (name: Named<Values, number>, label: Line, { from = 0, to = 10, step = 1 } = {}): Setting => ({
      ...over<number>(name, label),
      from,
      to,
      step,
    }),
    flag: (name: Named<Values, boolean>, label: Line): Setting => over<boolean>(name, label),
    choice: (name: Named<Values, string>, label: Line, choices: Readonly<Record<string, Line>>): Setting => ({
      ...over<string>(name, label),
      choices,
    }),
  };
}
