import { readStored, writeStored } from '#lib/stored.ts';
import { vfs } from '#shell/files.ts';
import { resolveVfsCommand } from '#shell/start-menu/commands.ts';

type Sound = Window['soundSys'];
type Cue =
  | 'playInformation'
  | 'playError'
  | 'playDing'
  | 'playChord'
  | 'playShutdown'
  | 'playQuestion'
  | 'playStartup'
  | 'playRecycle';

export const none = '(None)';

/** What the machine makes a sound for: its text, the file of the usual scheme, and the cue that plays then. */
export const soundEvents: readonly { title: string; file: string; cue?: Cue }[] = [
  { title: 'sounds.asterisk', file: 'CHORD.WAV', cue: 'playInformation' },
  { title: 'sounds.stop', file: 'CHORD.WAV', cue: 'playError' },
  { title: 'sounds.default', file: 'DING.WAV', cue: 'playDing' },
  { title: 'sounds.exclamation', file: 'CHORD.WAV', cue: 'playChord' },
  { title: 'sounds.exit', file: 'TADA.WAV', cue: 'playShutdown' },
  { title: 'sounds.open', file: none },
  { title: 'sounds.question', file: 'CHIMES.WAV', cue: 'playQuestion' },
  { title: 'sounds.start', file: 'THE QUORVEX SOUND.WAV', cue: 'playStartup' },
  { title: 'sounds.recycle', file: 'RECYCLE.WAV', cue: 'playRecycle' },
];

export const soundFiles = [
  none,
  'CHIMES.WAV',
  'CHORD.WAV',
  'DING.WAV',
  'LOGOFF.WAV',
  'NOTIFY.WAV',
  'RECYCLE.WAV',
  'START.WAV',
  'TADA.WAV',
  'THE QUORVEX SOUND.WAV',
];

/** A sound of the user's own, by its command line: `C:\My Documents\HELLO.WAV`. */
export const isOwnSound = (file: unknown): file is string => typeof file === 'string' && /^[a-z]:\\/i.test(file);
const isKnown = (file: unknown): boolean => isOwnSound(file) || soundFiles.includes(file as string);

const storageKey = 'orvane_sound_events';

export const filesOfScheme = (scheme: string): string[] =>
  soundEvents.map(({ file }) => (scheme === 'nosounds' ? none : file));

export const loadSoundFiles = (): string[] =>
  readStored(storageKey, { files: filesOfScheme('orvane') }, ({ files }, stored) => {
    const kept: unknown = Object(stored).files;
    return {
      files: files.map((file, index) => (Array.isArray(kept) && isKnown(kept[index]) ? kept[index] : file)),
    };
  }).files;
export const saveSoundFiles = (files: readonly string[]): boolean => writeStored(storageKey, { files });

/** The cues as the sound system made them, before any event was given another file. */
const original = new Map<Cue, () => void>();
const play = (sound: Sound | undefined, ...cues: Cue[]) => {
  const cue = cues.find((each) => sound?.[each]);
  if (sound && cue) (original.get(cue) ?? sound[cue]).call(sound);
};

/** The volume and the mute switch of the desktop reach it by themselves. */
function playOwnSound(command: string): boolean {
  const found = resolveVfsCommand(command);
  const content = found && vfs.readFile(found.path, found.key);
  if (!content?.startsWith('data:audio')) return false;
  new Audio(content).play().catch(console.warn);
  return true;
}

/** Plays the synthesised sound that stands for a file. */
export function playSoundFile(file: string): void {
  const sound = window.soundSys;
  if (!sound || file === none) return;
  if (isOwnSound(file) && playOwnSound(file)) return;
  if (file.includes('QUORVEX') || file === 'START.WAV') play(sound, 'playStartup');
  else if (file === 'TADA.WAV' || file === 'LOGOFF.WAV') play(sound, 'playShutdown');
  else if (file === 'CHORD.WAV') play(sound, 'playError');
  else sound.playNotification?.();
}

let openingSound = none;
let openings: MutationObserver | undefined;

/** From now on an event with another file than the usual one plays that file. */
export function applySoundFiles(files: readonly string[]): void {
  const sound = window.soundSys;
  if (!sound) return;
  soundEvents.forEach(({ file: usual, cue }, index) => {
    const file = files[index] ?? usual;
    if (!cue) {
      openingSound = file;
      return;
    }
    if (!original.has(cue)) original.set(cue, sound[cue]);
    sound[cue] = file === usual ? (original.get(cue) as () => void) : () => playSoundFile(file);
  });
  const layer = document.getElementById('window-layer');
  openings?.disconnect();
  openings = undefined;
  if (!layer || openingSound === none) return;
  openings = new MutationObserver((changes) => {
    const isWindow = (node: Node) => node instanceof Element && node.matches('.win-window:not(.is-dialog)');
    if (changes.some(({ addedNodes }) => [...addedNodes].some(isWindow))) playSoundFile(openingSound);
  });
  openings.observe(layer, { childList: true });
}
