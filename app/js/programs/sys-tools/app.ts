// Volume control, diagnostics of screen and sound, DOS prompt, system information.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { vfsCommandFor } from '#shell/start-menu/commands.ts';
import { addTexts } from '#shell/texts.ts';
import { applyChannels, channelsKey } from './channels.ts';
import { icon, icons } from './icon.ts';

/** Four small system programs, each loaded when it is first opened. */
class AppSysTools {
  /**
   * The import runs on the first call and loads the module with its styles; later calls get the
   * same module from the loader, so what it keeps at top level lasts between openings. A failed
   * import rejects the returned promise.
   */
  async openVolumeControl(): Promise<void> {
    (await import('./volume-control.ts')).openVolumeControl();
  }
  async openPrismDiag(): Promise<void> {
    (await import('./prismkit.ts')).openPrismkit();
  }
  /** `line` is run at once, as if it had been typed. */
  async openDosPromptWindow(line?: string): Promise<void> {
    (await import('./dos-prompt.ts')).openDosPrompt(line);
  }
  async openFactsheet(): Promise<void> {
    (await import('./factsheet.ts')).openFactsheet();
  }
}

export function register(): void {
  const tools = new AppSysTools();
  // The shared instance is how other programs reach these windows: the menu of the system
  // information window opens the diagnostics through it.
  window.appSysTools = tools;
  addIcons({ 'dos-prompt': icon, ...icons });
  addTexts({
    'sysTools.volume': ['Регулятор громкости', 'Volume Control'],
    'sysTools.prismkit': ['Диагностика Prismkit', 'Prismkit Diagnostic Tool'],
    'sysTools.dos': ['Сеанс Brennic DOS', 'Brennic DOS Prompt'],
    'sysTools.factsheet': ['Сведения о системе', 'System Information'],
  });
  registerProgram({
    id: 'volume-control',
    title: 'sysTools.volume',
    icon: 'volume-control',
    menu: 'entertainment',
    file: 'SNDVOL.EXE',
    commands: ['sndvol', 'volume'],
    open: () => tools.openVolumeControl(),
  });
  registerProgram({
    id: 'prismkit',
    title: 'sysTools.prismkit',
    icon: 'prismkit',
    menu: 'system-tools',
    file: 'PRISMKIT.EXE',
    commands: ['prismkit', 'prism'],
    open: () => tools.openPrismDiag(),
  });
  registerProgram({
    id: 'dos-prompt',
    title: 'sysTools.dos',
    icon: 'dos-prompt',
    menu: 'programs',
    file: 'BRENNIC.COM',
    commands: ['command', 'cmd', 'dos', 'brennic'],
    // No line is passed, so the prompt starts with its greeting instead of a command.
    open: () => tools.openDosPromptWindow(),
    // Opening a file starts a new prompt whose first line is the quoted command for that file, and
    // no greeting is shown.
    openFile: ({ path, key }) => tools.openDosPromptWindow(`"${vfsCommandFor(path, key)}"`),
  });
  registerProgram({
    id: 'factsheet',
    title: 'sysTools.factsheet',
    icon: 'factsheet',
    menu: 'system-tools',
    file: 'FACTSHT.EXE',
    commands: ['factsheet', 'sysinfo'],
    open: () => tools.openFactsheet(),
  });
  registerSavedKeys('sound', { title: ['Громкость звука', 'Sound volume'], keys: [channelsKey] });
  // Called without levels, this reads the stored ones and hands them to the mixer without writing
  // anything back.
  applyChannels();
  // The arrow function matters: given directly as the listener, applyChannels would take the event
  // for changed levels and store it.
  window.addEventListener('desktop-shown', () => applyChannels()); // The firmware may have switched the sound card off.
}
