/*
 * Turns a draft into a report object with a list of attached files, and can join the two into a
 * single JSON text. What the user wrote, the program's name, details of the browser and the recent
 * errors go into the object, while the picture, the saved data and the live state become blobs
 * beside it. A draft has to go through `collect` first, since `reportFileText` takes its result
 * and writes each blob as a data address.
 */
import { dataAddress } from '#lib/data-address.ts';
import type { BackupSet } from '#shell/backup/set.ts';
import { toFileText } from '#shell/backup/set-file.ts';
import type { ReportFile } from '#shell/bugreport/deliver.ts';
import { type CrashRecord, recentErrors } from '#shell/bugreport/watch-errors.ts';
import { i18n } from '#shell/texts.ts';
import { type Area, type Marked, pictureForReport } from './pictures.ts';
import type { ReportedProgram } from './program-of.ts';

/**
 * Each pair is Russian first, then English. `ReportKind` is derived from the keys, and the chosen
 * key is sent as `user.kind`, so renaming one changes what the receiver reads.
 */
export const kinds = {
  bug: ['Не работает', 'Something does not work'],
  crash: ['Зависло или закрылось', 'Froze or closed'],
  visual: ['Графика', 'Graphics'],
  text: ['Текст или перевод', 'Text or translation'],
  sound: ['Звук', 'Sound'],
  balance: ['Баланс', 'Balance'],
  idea: ['Идея', 'Idea'],
} as const;
export type ReportKind = keyof typeof kinds;

interface SavedData {
  /** The component of the program. */
  id: string;
  archive?: BackupSet;
  size: number;
}

/** The report that is being written. */
export interface Draft extends Marked {
  program: ReportedProgram;
  kind: ReportKind;
  title: string;
  text: string;
  /** What the user wants to send along. */
  withShot: boolean;
  withSave: boolean;
  save?: SavedData | undefined;
  live?: unknown;
  crash?: CrashRecord | undefined;
}

export interface Report {
  format: 'OrvaneReport';
  version: 1;
  id: string;
  created: string;
  user: { kind: ReportKind; title: string; text: string };
  where: { summary: string; program: string };
  machine: { language: string; screen: string; browser: string };
  /** Areas of the picture that the user points at. */
  marks: Area[];
  errors: readonly CrashRecord[];
  crash?: CrashRecord | undefined;
}

export interface Collected {
  report: Report;
  files: ReportFile[];
}

/**
 * The id is also the key under which the queue stores a report, so a repeated one would overwrite
 * an earlier report. The random part is below 36 ** 4 = 1,679,616, which gives one to four
 * characters without padding: 35 becomes `z`.
 */
const newId = () => `report_${Date.now().toString(36)}${Math.floor(Math.random() * 36 ** 4).toString(36)}`;
const json = (content: unknown) => new Blob([JSON.stringify(content)], { type: 'application/json' });

/** Everything that leaves this computer with a report, and nothing else does. */
export async function collect(draft: Draft): Promise<Collected> {
  const { program, kind, title, text, crash, save, live } = draft;
  const files: Collected['files'] = [];
  const picture = draft.withShot ? await pictureForReport(draft) : undefined;
  if (picture) files.push({ name: 'screen.png', content: picture });
  if (draft.withSave && save?.archive)
    files.push({ name: 'saved-data.obk', content: new Blob([toFileText(save.archive)]) });
  // Compared with `undefined`, so a live state of `null`, `0` or `false` is still sent.
  if (draft.withSave && live !== undefined) files.push({ name: 'current-state.json', content: json(live) });
  // Marks are left out when no picture was made, as their coordinates would refer to nothing.
  const report: Report = {
    format: 'OrvaneReport',
    version: 1,
    id: newId(),
    created: new Date().toISOString(),
    user: { kind, title: title.trim(), text: text.trim() },
    where: { summary: program.name, program: program.key },
    machine: {
      language: i18n.currentLang,
      screen: `${innerWidth}x${innerHeight} @${devicePixelRatio}`,
      browser: navigator.userAgent,
    },
    marks: picture ? draft.marks : [],
    errors: recentErrors(),
    ...(crash && { crash }),
  };
  return { report, files };
}

/** The report with all its files as one text, to be passed on by hand. */
export async function reportFileText({ report, files }: Collected): Promise<string> {
  // Names become object keys below, so two files with the same name would leave just the later
  // one.
  const contents = await Promise.all(files.map(async ({ name, content }) => [name, await dataAddress(content)]));
  return JSON.stringify({ ...report, files: Object.fromEntries(contents) }, undefined, 2);
}
