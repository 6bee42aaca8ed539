// The control panel: mouse, sounds, power management, adding and removing programs, system properties.
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { AppCPanel } from './control-panel.ts';

/**
 * Builds the one panel, publishes it on the window, makes its applets known to the shell and
 * finally puts the saved settings into effect.
 */
export function register(): void {
  const panel = new AppCPanel();
  window.appCPanel = panel;
  addTexts({
    'cpanel.system': ['Система', 'System'],
    'cpanel.mouse': ['Мышь', 'Mouse'],
    'cpanel.sounds': ['Звук', 'Sounds'],
    'cpanel.multimedia': ['Мультимедиа', 'Multimedia'],
    'cpanel.power': ['Питание', 'Power Management'],
    'cpanel.programs': ['Установка и удаление программ', 'Add/Remove Programs'],
    'cpanel.display': ['Экран', 'Display'],
    'cpanel.themes': ['Оформление', 'Appearance'],
    'cpanel.regional': ['Язык и стандарты', 'Regional Settings'],
    'cpanel.dateTime': ['Дата и время', 'Date/Time'],
  });
  // Both are read once, here, and the closures below keep what they find. They must be on the
  // window before register runs, or Display, Appearance and Regional Settings would have nothing
  // to call.
  const { appDialogs, appThemes } = window;
  // Titles are keys of the texts added above, not wording. The openers that go through the panel
  // answer a promise, because the applet's code is imported on the first call, hence the loose
  // return type.
  const applets: { id: string; title: string; open: () => unknown; commands: string[] }[] = [
    { id: 'system', title: 'cpanel.system', open: () => panel.openSystemProperties(), commands: ['system'] },
    { id: 'mouse', title: 'cpanel.mouse', open: () => panel.openMouseProperties(), commands: ['mouse'] },
    { id: 'sounds', title: 'cpanel.sounds', open: () => panel.openSoundsProperties(), commands: ['sounds'] },
    {
      id: 'multimedia',
      title: 'cpanel.multimedia',
      open: () => panel.openMultimediaProperties(),
      commands: ['multimedia'],
    },
    { id: 'power', title: 'cpanel.power', open: () => panel.openPowerProperties(), commands: ['power', 'powercfg'] },
    {
      id: 'add-remove',
      title: 'cpanel.programs',
      open: () => panel.openAppWizProperties(),
      commands: ['appwiz', 'uninstall', 'programs'],
    },
    { id: 'display', title: 'cpanel.display', open: () => appDialogs.openDisplayProperties(), commands: ['display'] },
    { id: 'themes', title: 'cpanel.themes', open: () => appThemes.openThemeSelector(), commands: ['themes'] },
    { id: 'regional', title: 'cpanel.regional', open: () => appDialogs.openRegionalSettings(), commands: ['regional'] },
    { id: 'date-time', title: 'cpanel.dateTime', open: () => panel.openDateTime(), commands: ['clock', 'date'] },
  ];
  // The id doubles as the name of the icon, so renaming an applet's id also changes which icon is
  // asked for.
  for (const applet of applets) registerProgram({ ...applet, icon: applet.id, menu: 'settings' });
  // These names must match the keys under which the settings modules store their records. A new
  // applet that stores something needs its key added here.
  registerSavedKeys('control-panel', {
    title: ['Панель управления', 'Control panel'],
    group: 'system',
    keys: [
      'orvane_mouse_settings',
      'orvane_sound_events',
      'orvane_multimedia_settings',
      'orvane_power_settings',
      'orvane_appwiz_state',
    ],
  });
  // Comes last, when the panel is on the window and everything is registered, since it applies the
  // saved settings at once.
  panel.start();
}
