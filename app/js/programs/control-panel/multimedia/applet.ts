/*
 * Shows a property sheet for the volume, the mute and the speaker on the taskbar. The controls
 * change only a working copy; the apply step carries it to the sound system, the storage and the
 * taskbar. The volume and the mute belong to `window.soundSys`, and only `showSpeaker` is kept by
 * the settings module.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSlider } from '#shell/controls/create-slider.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { hasSoundCard } from '#shell/machine-facts.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { addTexts, t } from '#shell/texts.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import { applyMultimedia, loadMultimedia, type MultimediaSettings, saveMultimedia } from './settings.ts';

// Each pair is Russian, then English. The texts are added when the module loads, before the sheet
// asks for them.
addTexts({
  'multimedia.title': ['Свойства: Мультимедиа', 'Multimedia Properties'],
  'multimedia.audio': ['Аудио', 'Audio'],
  'multimedia.playback': ['Воспроизведение', 'Playback'],
  'multimedia.device': ['Устройство: Tonewell PCI 128', 'Device: Tonewell PCI 128'],
  'multimedia.noDevice': [
    'Звуковая плата выключена в BIOS. Слышен только динамик корпуса.',
    'The sound card is switched off in the BIOS. Only the speaker in the case is heard.',
  ],
  'multimedia.quiet': ['Тише', 'Low'],
  'multimedia.loud': ['Громче', 'High'],
  'multimedia.mute': ['Выключить звук', 'Mute'],
  'multimedia.test': ['Проверить', 'Test'],
  'multimedia.mixer': ['Регулятор громкости...', 'Volume Control...'],
  'multimedia.taskbar': ['Панель задач', 'Taskbar'],
  'multimedia.showSpeaker': ['Показывать громкость на панели задач', 'Show volume control on the taskbar'],
});

export function openMultimediaApplet(): void {
  const sound = window.soundSys;
  // A mixed record: volume and mute as they are in effect now, the speaker as it was stored.
  const before = { volume: sound.masterVolume, muted: sound.muted, ...loadMultimedia() };
  // A change in the copy marks the sheet as changed; nothing is heard or saved yet.
  const working = new WorkingCopy(before, () => sheet?.setChanged(true));
  const sheet = openPropertySheet({
    id: 'app_multimedia',
    title: 'multimedia.title',
    icon: 'multimedia',
    width: 350,
    height: 268,
    pages: [{ title: 'multimedia.audio', content: (life) => audioPage(working, life) }],
    apply: () => {
      const { volume, muted, showSpeaker } = working.value;
      // An unchanged mute is left alone, while the volume is set at each apply.
      if (sound.muted !== muted) sound.setMuted(muted);
      sound.setVolume(volume);
      // Two separate steps: the first keeps the choice for later, the second shows or hides the
      // speaker now.
      saveMultimedia({ showSpeaker });
      applyMultimedia({ showSpeaker });
    },
  });
}

/**
 * The stored settings plus the two values that the sound system holds.
 */
type Working = WorkingCopy<MultimediaSettings & { volume: number; muted: boolean }>;

/**
 * The test button plays through the sound system directly, so it is heard at the volume in effect
 * and not at one merely chosen on the slider.
 */
function audioPage(working: Working, life: Lifetime): HTMLElement {
  const { volume, muted, showSpeaker } = working.value;
  const slider = createSlider(
    {
      value: Math.round(volume * 100),
      length: 150,
      name: t('tray.volume'),
      ticks: 10,
      // The slider counts in whole percent, the sound system in fractions: 0.35 is shown as 35,
      // and 40 comes back as 0.4.
      onInput: (percent) => working.change({ volume: percent / 100 }),
    },
    life,
  );
  const mute = checkBox(t('multimedia.mute'), muted, (isOn) => working.change({ muted: isOn }));
  const speaker = checkBox(t('multimedia.showSpeaker'), showSpeaker, (isOn) => working.change({ showSpeaker: isOn }));
  return make(
    'div',
    'sheet-page',
    group(
      t('multimedia.playback'),
      make(
        'div',
        'sheet-row',
        picture('speaker', 32),
        make('p', '', t(hasSoundCard() ? 'multimedia.device' : 'multimedia.noDevice')),
      ),
      make('div', 'sheet-row', t('multimedia.quiet'), slider.element, t('multimedia.loud')),
      make('div', 'sheet-row', mute.element),
      make(
        'div',
        'sheet-row is-right',
        pushButton(t('multimedia.test'), () => window.soundSys.playDing()),
        pushButton(t('multimedia.mixer'), () => window.appSysTools?.openVolumeControl?.()),
      ),
    ),
    group(t('multimedia.taskbar'), speaker.element),
  );
}
