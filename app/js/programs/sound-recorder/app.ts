// Records from the microphone and edits sounds: speed, echo, reverse, volume.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppSoundRecorder } from './sound-recorder.ts';

export function register(): void {
  // One instance serves the menu entry, the command and files opened by path, so they all work on
  // the same sound and the same window.
  const appSoundRecorder = new AppSoundRecorder();
  window.appSoundRecorder = appSoundRecorder;
  addIcons({ 'sound-recorder': icon });
  registerProgram({
    id: 'sound-recorder',
    title: 'sndrec.appName',
    icon: 'sound-recorder',
    menu: 'entertainment',
    file: 'SNDREC.EXE',
    commands: ['sndrec'],
    open: () => appSoundRecorder.open(),
    openFile: ({ path, key }) => appSoundRecorder.openFile(path, key),
  });
}
