/*
 * Shows a slider and a mute box for the overall volume and for each of the two channels. The
 * master column works directly on the sound system, while the channel columns change one shared
 * set of levels and pass it to applyChannels, which stores and applies it. The columns are built
 * again for each language, and read the current state as they are.
 */
import './sys-tools.css';
import { checkBox } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { focusFirst } from '#shell/windows/focus.ts';
import { winManager } from '#shell/windows.ts';
import { applyChannels, type Channel, loadChannels } from './channels.ts';

const id = 'app_sndvol';
/**
 * The keys also decide which columns appear and in what order, after the master.
 */
const channelNames: Record<Channel, { title: TextPair; icon: string }> = {
  system: { title: ['Системные звуки', 'System Sounds'], icon: 'sounds' },
  programs: { title: ['Программы', 'Programs'], icon: 'multimedia' },
};

interface Column {
  title: string;
  icon: string;
  /**
   * In per cent, from 0 to 100, like the number that onLevel receives.
   */
  level: number;
  isMuted: boolean;
  muteText: string;
  onLevel(percent: number): void;
  onMute(isMuted: boolean): void;
  /** After the hand has left the slider: how loud it is now. */
  onRelease(): void;
}

function buildColumn({ title, icon, level, isMuted, muteText, onLevel, onMute, onRelease }: Column) {
  const slider = make('input');
  // The type is set first, so that the bounds and the value are read as those of a range. The
  // input itself moves a value beyond the bounds to the nearest end.
  Object.assign(slider, { type: 'range', min: '0', max: '100', value: String(level) });
  slider.ariaLabel = title;
  // The input event fires while the slider moves, so the loudness follows the hand; change fires
  // once the new value is settled.
  slider.addEventListener('input', () => onLevel(Number(slider.value)));
  slider.addEventListener('change', onRelease);
  const mute = checkBox(muteText, isMuted, onMute);
  const element = make(
    'div',
    'sndvol-column',
    make('div', 'sndvol-title', title),
    picture(icon, 32),
    make('div', 'sndvol-fader', make('div', 'sndvol-scale'), slider),
    mute.element,
  );
  return { element, slider, mute: mute.input };
}

export function openVolumeControl(): void {
  const opened = winManager.createWindow({
    id,
    title: t('sysTools.volume'),
    icon: 'volume-control',
    width: 'auto',
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  // The window is open already: its columns stay as they are.
  if (opened.body.firstChild) return;
  const sound = window.soundSys;
  const columns = make('div', 'sndvol');
  const menu = menuBar(
    {
      menus: () => [
        {
          label: inLanguage(['Параметры', 'Options']),
          items: [
            {
              label: inLanguage(['Свойства аудио', 'Audio Properties']),
              action: () => window.appCPanel?.openMultimediaProperties?.(),
            },
            { separator: true },
            { label: t('menu.exit'), action: () => winManager.closeWindow(id) },
          ],
        },
      ],
    },
    opened.life,
  );
  opened.body.append(menu.element, columns);

  // The first filling of the columns happens here too, not just the later ones.
  showInLanguage(opened.life, () => {
    winManager.setTitle(id, t('sysTools.volume'));
    const master = buildColumn({
      title: inLanguage(['Общая громкость', 'Volume Control']),
      icon: 'speaker',
      level: Math.round(sound.masterVolume * 100),
      isMuted: sound.muted,
      muteText: inLanguage(['Выкл. все', 'Mute all']),
      // The sound system counts from 0 to 1 and the slider in per cent: 40 becomes 0.4.
      onLevel: (percent) => sound.setVolume(percent / 100),
      onMute: (isMuted) => sound.setMuted(isMuted),
      onRelease: () => sound.playDing(),
    });
    master.slider.className = 'sndvol-master-slider';
    master.mute.classList.add('sndvol-master-mute');
    // Both channel columns must share this one object. With a copy each, moving one slider would
    // store the other channel's old level again.
    const levels = loadChannels();
    const others = (Object.keys(channelNames) as Channel[]).map((channel) => {
      // Changes the shared levels in place and passes the whole set, as applyChannels stores what
      // it gets without merging.
      const change = (patch: Partial<typeof levels>) => applyChannels(Object.assign(levels, patch));
      return buildColumn({
        title: inLanguage(channelNames[channel].title),
        icon: channelNames[channel].icon,
        level: levels[channel],
        isMuted: levels[`${channel}Muted`],
        muteText: inLanguage(['Выкл.', 'Mute']),
        onLevel: (percent) => change({ [channel]: percent }),
        onMute: (isMuted) => change({ [`${channel}Muted`]: isMuted }),
        // The programs column stays silent on release; the ding is the sample for system sounds.
        onRelease: () => channel === 'system' && sound.playDing(),
      });
    });
    // Replacing the old columns keeps a change of language from adding a second set.
    columns.replaceChildren(master.element, ...others.map(({ element }) => element));
  });
  focusFirst(opened.element);
}
