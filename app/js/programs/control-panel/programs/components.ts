/** An optional part of the system: a program that comes with it. */
export interface Component {
  /** The program's id. */
  id: string;
  /** Megabytes. */
  size: number;
  /** Exactly false: it is not there until the user asks for it. */
  defaultChecked?: boolean;
}

export interface ComponentCategory {
  id: string;
  /** Text key; the same with `About` says what is in it. */
  title: string;
  icon: string;
  subcomponents: readonly Component[];
}

const parts = (text: string): Component[] =>
  text.split(' ').map((part) => {
    const [id = '', size] = part.split(':');
    return { id, size: Number(size) };
  });

export const categories: readonly ComponentCategory[] = [
  {
    id: 'accessories',
    title: 'appwiz.accessories',
    icon: 'programs',
    subcomponents: parts('calculator:0.2 clipboard-viewer:0.1 image-viewer:0.6 stepbasic:0.5'),
  },
  {
    id: 'games',
    title: 'appwiz.games',
    icon: 'game',
    subcomponents: parts('freecell:0.1 hearts:0.2 solitaire:0.2 pinball:2.9'),
  },
  {
    id: 'multimedia',
    title: 'appwiz.multimedia',
    icon: 'multimedia',
    subcomponents: parts('cd-player:0.3 sound-recorder:0.2 video-player:0.5'),
  },
  {
    id: 'system',
    title: 'appwiz.system',
    icon: 'settings',
    subcomponents: parts('backup:4.1 defrag:0.4 sysmon:0.2 montest:0.1 prismkit:1.3'),
  },
];

/** Programs that came with the machine, but have an uninstaller of their own, and what they weigh. */
export const builtIns: readonly Component[] = parts(
  'cratewise:0.8 dialmere:0.6 meshwright:11.5 paneward:0.9 patternmill:0.9 pingle:1.8 relaycove:1.2 ripwell:1.6 snapvale:1 tintforge:9.7',
);

/** The programs of the office suite. */
export const officePrograms: readonly Component[] = parts('quilldesk:14.6 cellwright:9.2');
