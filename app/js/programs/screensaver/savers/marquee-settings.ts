/*
 * Shows the dialog for the marquee's text, colour, speed and height. Colour, speed and the check
 * box write into `marquee`, an object that belongs to this one dialog, while the text stays in its
 * input field. Nothing is stored until `accept` joins the two, saves them and then calls
 * `onSaved`.
 */
import { createSlider } from '#shell/controls/create-slider.ts';
import { checkBox } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { createColourButton } from '#shell/display/colour-button.ts';
import { labelledField, openFormDialog } from '#shell/form-dialog.ts';
import { addTexts, t } from '#shell/texts.ts';
import { readMarquee, saveMarquee } from './marquee-text.ts';

// Runs when the module loads, so the texts are registered before `openMarqueeSettings` asks for
// them.
addTexts({
  'marquee.title': ['Настройка бегущей строки', 'Marquee Settings'],
  'marquee.text': ['Текст:', 'Text:'],
  'marquee.colour': ['Цвет:', 'Color:'],
  'marquee.speed': ['Скорость:', 'Speed:'],
  'marquee.slow': ['меньше', 'slow'],
  'marquee.fast': ['больше', 'fast'],
  'marquee.wanders': ['Каждый раз на другой высоте', 'Each time at another height'],
});

const texts = (...keys: string[]) => keys.map((key) => make('span', '', t(`marquee.${key}`)));

/** `onSaved` is called after the settings have changed. */
export function openMarqueeSettings(onSaved: () => void): void {
  // While no text is stored, this carries the default line, which then stands in the field and is
  // stored as the user's own on accepting.
  const marquee = readMarquee();
  const field = labelledField(t('marquee.text'), marquee.text);
  field.input.maxLength = 200;
  openFormDialog({
    id: 'app_marquee_settings',
    title: t('marquee.title'),
    icon: 'display',
    width: 320,
    parent: 'app_display_properties',
    content: (life) => {
      const colour = createColourButton((picked) => {
        // The choice goes into the settings and back to the button, so both hold the same colour.
        marquee.colour = colour.colour = picked;
      }, life);
      colour.colour = marquee.colour;
      const speed = createSlider(
        { min: 1, max: 10, ticks: 1, length: 120, value: marquee.speed, onInput: (value) => (marquee.speed = value) },
        life,
      );
      const wanders = checkBox(t('marquee.wanders'), marquee.wanders, (isOn) => {
        marquee.wanders = isOn;
      });
      return [
        field.element,
        make('div', 'sheet-row', make('label', '', t('marquee.colour')), colour.element),
        make('div', 'sheet-row', ...texts('speed', 'slow'), speed.element, ...texts('fast')),
        wanders.element,
      ];
    },
    accept: () => {
      // A field with nothing but spaces is stored as an empty text, for which `readMarquee` puts
      // in the default line again.
      saveMarquee({ ...marquee, text: field.input.value.trim() });
      onSaved();
    },
  });
}
