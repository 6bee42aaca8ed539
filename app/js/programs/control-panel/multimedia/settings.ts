/*
 * Keeps one choice, shown by default, and puts it on the taskbar; loading or saving alone does not
 * change the page.
 */
import { readStored, writeStored } from '#lib/stored.ts';

export interface MultimediaSettings {
  /** The loudspeaker beside the clock. */
  showSpeaker: boolean;
}

const storageKey = 'orvane_multimedia_settings';

export const loadMultimedia = (): MultimediaSettings => readStored(storageKey, { showSpeaker: true });
export const saveMultimedia = (settings: MultimediaSettings): boolean => writeStored(storageKey, settings);

export function applyMultimedia({ showSpeaker }: MultimediaSettings): void {
  // Without a taskbar or a speaker in it, nothing happens.
  const speaker = window.taskbar?.tray.speakerEl;
  if (speaker) speaker.hidden = !showSpeaker;
}
