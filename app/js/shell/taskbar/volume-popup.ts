/*
 * Opens and closes a popup with a volume slider and a mute box. `toggle` decides by
 * `volumePopupEl`, which is set only while the popup is open. Each opening makes a new `Lifetime`
 * that the slider, the element and the outside listeners hang on, so `closeVolumePopup` has just
 * to end it and clear the field.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { createSlider } from '../controls/create-slider.ts';
import { make } from '../controls/make.ts';
import { t } from '../texts.ts';

/** The little slider over the speaker; a press, a key or a change of window outside it dismisses it. */
export class VolumePopup {
  volumePopupEl: HTMLElement | undefined;
  private life = new Lifetime();

  toggle(speaker: HTMLElement): void {
    if (this.volumePopupEl) this.closeVolumePopup();
    else this.open(speaker);
  }

  private open(speaker: HTMLElement): void {
    const sound = window.soundSys;
    this.life = new Lifetime();
    const slider = createSlider(
      {
        vertical: true,
        length: 84,
        name: t('tray.volume'),
        value: Math.round(sound.masterVolume * 100),
        ticks: 50,
        onInput: (percent) => {
          // Moving the slider while muted lifts the mute first, or the new volume would stay
          // unheard.
          if (sound.muted) sound.setMuted(false);
          sound.setVolume(percent / 100);
        },
        onChange: () => sound.playDing(), // How loud it is now.
      },
      this.life,
    );
    const mute = make('input', 'sndvol-master-mute');
    mute.type = 'checkbox';
    mute.checked = sound.muted;
    mute.addEventListener('change', () => sound.toggleMute());
    const popup = make(
      'div',
      'volume-popup',
      make('div', '', t('tray.volume')),
      slider.element,
      make('label', 'checkbox', mute, t('tray.mute')),
    );
    document.body.append(popup);
    this.volumePopupEl = popup;
    this.life.onEnd(() => popup.remove());

    const { left, width } = speaker.getBoundingClientRect();
    // Centred over the speaker, but kept 2 pixels off the right edge. With a speaker at 900, 16
    // wide, and a popup of 60, the wish is 878; in a window 920 wide the limit of 858 wins.
    const wished = left + width / 2 - popup.offsetWidth / 2;
    popup.style.left = `${Math.round(Math.min(wished, innerWidth - popup.offsetWidth - 2))}px`;
    slider.element.focus();
    this.dismissFromOutside(speaker);
  }

  private dismissFromOutside(speaker: HTMLElement): void {
    const options = { capture: true, signal: this.life.signal };
    // The speaker counts as inside. Otherwise pressing it would close the popup, and the click
    // that follows would make `toggle` open it again.
    const isOutside = ({ target }: Event) =>
      !(target instanceof Node && (this.volumePopupEl?.contains(target) || speaker.contains(target)));
    const dismiss = (event: Event) => {
      const ends =
        event instanceof KeyboardEvent
          ? ['Escape', 'Enter'].includes(event.key)
          : event instanceof PointerEvent && event.button === 2; // The speaker's menu takes its place.
      if (ends || isOutside(event)) this.closeVolumePopup();
    };
    window.addEventListener('pointerdown', dismiss, options);
    window.addEventListener('keydown', dismiss, options);
    // With capture, the `blur` of any element in the page arrives here too; only that of the
    // window itself may close the popup.
    window.addEventListener('blur', ({ target }) => target === window && this.closeVolumePopup(), options);
  }

  closeVolumePopup(): void {
    this.life.end();
    this.volumePopupEl = undefined;
  }
}
