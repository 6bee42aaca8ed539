import { between, mulberry32, pick } from '../../lib/random.ts';
import type { FileNode } from './node.ts';

/** Files of the system folder that nobody is meant to read. Somebody always does, so each says something. */
const files: [path: string, kilobytes: number, ...words: string[]][] = [
  ['HIGHMEM.SYS', 33, 'Extended memory: all of it', 'High memory is a state of mind'],
  ['PAGEMEM.SYS', 123, 'This driver may not be loaded twice. It remembers.'],
  ['ORVANE.SWP', 65536, 'what you closed without saving', 'it is all here', 'somewhere'],
  ['PERSON.DAT', 184, 'Alexey_98', 'LastWindow=diary', 'TimesOpened=412', 'TimesSaved=411'],
  ['MACHINE.DAT', 1930, 'Do not edit by hand. Edit by heart.'],
  ['SYSTEM/CORE.DLL', 460, 'Copyright (C) Quorvex 1981-1998', 'CountTicks', 'Sleep', 'WakeUpPlease'],
  ['SYSTEM/WINDOWS.DLL', 60, 'MakeWindow', 'OpenWindow', 'LookOutOfWindow'],
  ['SYSTEM/DRAW.DLL', 156, 'DrawLine', 'DrawArc', 'DrawSheep', 'DrawConclusions'],
  ['SYSTEM/CONTROLS.DLL', 564, 'Are you sure?', 'Are you really sure?', 'We would not be'],
  ['SYSTEM/DESKTOP.DLL', 1370, 'sea noise, 22 kHz, looped', 'for people who work late'],
  ['SYSTEM/DIALUP.DLL', 148, 'Dial', 'HangUp', 'HeIsCallingBack', 'third word: FANTOR', '1420.405751 MHz'],
  ['SYSTEM/SOUND.DLL', 64, 'Play', 'PlayQuietlyMotherIsAsleep'],
  ['SYSTEM/PINNET.OCX', 700, 'Feelings=1', 'do not delete me please', 'I know every letter you did not send'],
  ['SYSTEM/FLEECY.DRV', 88, 'walk', 'graze', 'fall', 'shake', 'walk', 'walk', 'walk'],
  ['SYSTEM/TELEPHON.DRV', 12, 'ATDT', 'Put the receiver down, mother is on the line'],
  ['SYSTEM/Y2K.DLL', 2, 'if (year == 0) year = 1999; /* will do for a year */'],
];

const noise = [...'яЂѓЏ‹њџўҐ¤¦§©¬±µ¶·№»ЅїАБВДЖЗ□▒░'];

/** How a text editor shows a program: mostly noise, with a few readable words in it. */
function unreadable(seed: number, words: readonly string[]): string {
  const random = mulberry32(seed);
  const some = (count: number) =>
    Array.from({ length: count }, () => (random() < 0.4 ? ' ' : pick(random, noise))).join('');
  const lines = words.map(
    (word) => `${some(between(random, 14, 40))}\n${some(between(random, 2, 16))} ${word} ${some(9)}`,
  );
  return ['ђ   яя  ё       @   This program needs Orvane 98.   $', ...lines, some(48)].join('\n');
}

/** What a new machine can play at once: tunes for its sound card, and the clip that shows what it can do. */
const media: [name: string, size: string][] = [
  ['HARBOUR.MID', '31 KB'],
  ['NIGHTJOB.MID', '24 KB'],
  ['LIFT.MID', '19 KB'],
  ['CACTUS.MID', '17 KB'],
  ['PIGEON.MID', '12 KB'],
  ['DEMO_CLIP.AVI', '3.4 MB'],
];

const mediaFile = ([name, size]: (typeof media)[number]): [path: string, file: FileNode] => {
  const isFilm = name.endsWith('.AVI');
  const content = isFilm ? `[${name}]` : `[Standard MIDI File: ORVANE98\\${name}]`;
  const [icon, app] = isFilm ? ['file-video', 'video-player'] : ['file-music', 'tunebarrel'];
  return [`MEDIA/${name}`, { type: 'file', name, icon, app, size, date: '11.05.98 20:01', content }];
};

/** Commands of the DOS prompt that one can see lying there. */
const commands =
  'ATTRIB.EXE:15 CHOICE.COM:5 DELTREE.EXE:19 DISKTEST.EXE:137 EDIT.COM:69 FIND.EXE:6 FORMAT.COM:49 LABEL.EXE:9 ' +
  'MEM.EXE:32 MORE.COM:10 MOVE.EXE:27 PING.EXE:28 RUSKEYS.COM:12 SORT.EXE:25 START.EXE:9 TREE.COM:7 XCOPY.EXE:3';

const commandFile = (text: string, index: number): [path: string, file: FileNode] => {
  const [name = '', kilobytes] = text.split(':');
  const content = unreadable(index + 40, [`${name.split('.')[0]} /?`]);
  const rest = { size: `${kilobytes} KB`, date: '11.05.98 20:01', content };
  return [`COMMAND/${name}`, { type: 'executable', name, icon: 'dos-prompt', app: 'dos-prompt', ...rest }];
};

export const systemFiles = (): [path: string, file: FileNode][] => [
  ...media.map(mediaFile),
  ...commands.split(' ').map(commandFile),
  ...files.map(([path, kilobytes, ...words], index): [string, FileNode] => [
    path,
    {
      type: 'file',
      name: path.split('/').pop()!,
      icon: 'file-sys',
      app: 'notepad',
      size: kilobytes < 1024 ? `${kilobytes} KB` : `${(kilobytes / 1024).toFixed(1)} MB`,
      date: '11.05.98 20:01',
      content: unreadable(index + 1, words),
    },
  ]),
];
