import type { Screen } from '../frame/screen.ts';
import { MW204 } from '../mw204.ts';
import type { BlockOf, Id, Scene } from './types.ts';

/** The name of each kind's list in the file's content. */
export const LISTS: Record<string, string> = {
  SC: 'scenes',
  OB: 'objects',
  ME: 'meshes',
  CU: 'curves',
  MB: 'mballs',
  LT: 'lattices',
  IK: 'ikas',
  MA: 'materials',
  TE: 'textures',
  IM: 'images',
  LA: 'lamps',
  CA: 'cameras',
  WO: 'worlds',
  IP: 'ipos',
  KE: 'keys',
  TX: 'texts',
  SR: 'screens',
};

/** The content of a file: every data-block, in one list for each kind (`main.meshes`, `main.list('ME')`). */
export class Main {
  [list: string]: unknown;
  screensUI: Screen[] = [];
  curscene: Scene | null = null;
  curScreenIndex = 0;
  /** The folder and name of the scene file, or empty. */
  fileName = '';
  /** What that file held when it was last read or written here. */
  fileText: string | null = null;
  uidCounter = 0;

  constructor() {
    for (const name of Object.values(LISTS)) this[name] = [];
  }

  list<C extends string>(code: C): BlockOf<C>[] {
    const name = LISTS[code];
    if (!name) throw new Error(`no data-blocks have the code ${code}`);
    return (this[name] ??= []) as BlockOf<C>[];
  }

  /** A new data-block; a name that is taken gets a number. */
  add<C extends string>(code: C, name: string, fields: Partial<Omit<BlockOf<C>, keyof Id>> & Partial<Id>): BlockOf<C> {
    const block = { ...fields, code, uid: ++this.uidCounter, name: this.freeName(code, name), us: fields.us ?? 0 };
    this.list(code).push(block as unknown as BlockOf<C>);
    return block as unknown as BlockOf<C>;
  }

  remove(block: Id): void {
    const list = this.list(block.code) as Id[];
    const at = list.indexOf(block);
    if (at >= 0) list.splice(at, 1);
  }

  /** "Cube", then "Cube.001", "Cube.002" and so on. */
  freeName(code: string, wanted: string, self?: Id): string {
    const taken = new Set((this.list(code) as Id[]).filter((block) => block !== self).map((block) => block.name));
    const name = wanted.slice(0, 21) || 'Untitled';
    if (!taken.has(name)) return name;
    const stem = name.replace(/\.\d{3,}$/, '').slice(0, 17);
    for (let number = 1; ; number++) {
      const next = `${stem}.${String(number).padStart(3, '0')}`;
      if (!taken.has(next)) return next;
    }
  }
}

MW204.LISTS = LISTS;
MW204.Main = Main;

declare module '../mw204.ts' {
  interface Suite {
    LISTS: typeof LISTS;
    Main: typeof Main;
  }
}
