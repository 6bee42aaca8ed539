// The control panel: mouse, sounds, power management, adding and removing programs, system properties.
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { AppCPanel } from './control-panel.ts';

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
  const { appDialogs, appThemes } = window;
  const applets: [id: string, title: string, icon: string, open: () => unknown, ...commands: string[]][] = [
    ['system', 'cpanel.system', 'system', () => panel.openSystemProperties(), 'system'],
    ['mouse', 'cpanel.mouse', 'mouse', () => panel.openMouseProperties(), 'mouse'],
    ['sounds', 'cpanel.sounds', 'sounds', () => panel.openSoundsProperties(), 'sounds'],
    ['multimedia', 'cpanel.multimedia', 'multimedia', () => panel.openMultimediaProperties(), 'multimedia'],
    ['power', 'cpanel.power', 'power', () => panel.openPowerProperties(), 'power', 'powercfg'],
    [
      'add-remove',
      'cpanel.programs',
      'add-remove',
      () => panel.openAppWizProperties(),
      'appwiz',
      'uninstall',
      'programs',
    ],
    ['display', 'cpanel.display', 'display', () => appDialogs.openDisplayProperties(), 'display'],
    ['themes', 'cpanel.themes', 'themes', () => appThemes.openThemeSelector(), 'themes'],
    ['regional', 'cpanel.regional', 'regional', () => appDialogs.openRegionalSettings(), 'regional'],
    ['date-time', 'cpanel.dateTime', 'date-time', () => panel.openDateTime(), 'clock', 'date'],
  ];
  for (const [id, title, icon, open, ...commands] of applets) {
    registerProgram({ id, title, icon, open, commands, menu: 'settings' });
  }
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
  panel.start();
}
