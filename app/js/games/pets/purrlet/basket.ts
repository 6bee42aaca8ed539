/*
 * Shows the cat's basket window: a small live picture, a diary, the coats and the controls for its
 * behaviour. All state belongs to the cat; the window reads it and calls the cat's methods or
 * writes to its settings. openBasket builds the window and starts a loop that runs each animation
 * frame, redraws the picture when it differs, and calls refresh when the cat's state or mood has
 * changed. Listener, loop and controls are tied to the window's lifetime and end with it.
 */
import { createSurface } from '#lib/canvas.ts';
import { escape } from '#lib/escape.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createSlider } from '#shell/controls/create-slider.ts';
import { checkBox, group, optionButtons, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { addTexts, inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { paintRuns } from './painter.ts';
import { pictureOf } from './pictures.ts';
import { type Posture, postureOf } from './posture.ts';
import type { AppPurrlet } from './purrlet.ts';
import { type Mode, modes } from './settings.ts';
import { paintBasketBack, paintBasketFront } from './wicker.ts';

// The endings after purrlet.mood must match the values of cat.mood. The diary takes state, mood,
// pettings, naps and visits, in that order.
addTexts({
  'purrlet.basketTitle': ['Корзинка Purrlet', 'Purrlet’s basket'],
  'purrlet.coats': ['Шубка', 'Coat'],
  'purrlet.modes': ['Чем занят', 'What it does'],
  'purrlet.speed': ['Прыть:', 'Speed:'],
  'purrlet.out': ['Выпустить', 'Let it out'],
  'purrlet.in': ['В корзинку', 'Call it in'],
  'purrlet.mood.playful': ['игривое', 'playful'],
  'purrlet.mood.tender': ['нежное', 'tender'],
  'purrlet.mood.sleepy': ['сонное', 'sleepy'],
  'purrlet.mood.offended': ['обижен', 'offended'],
  'purrlet.diary': [
    'Сейчас {0}.<br>Настроение: {1}.<br>Поглажен: {2}. Снов: {3}.<br>У помощника в гостях: {4}.',
    'It is {0} now.<br>Mood: {1}.<br>Petted: {2}. Naps: {3}.<br>Visits to the assistant: {4}.',
  ],
});

/** Width and height of the preview, and how much it is enlarged. */
const preview = { width: 48, height: 42, scale: 3 };

/** Opens the basket and answers how to bring it up to date; nothing when it is open already. */
export function openBasket(cat: AppPurrlet): (() => void) | undefined {
  const basket = winManager.createWindow({
    id: cat.basketWinId,
    title: t('purrlet.basketTitle'),
    icon: 'purrlet',
    width: 372,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  const { body, life } = basket;
  // A body that already has content belongs to a basket that is open. Going on would add a second
  // key listener and a second drawing loop.
  if (body.firstChild) return undefined;
  body.classList.add('purrlet-basket');
  document.addEventListener('keydown', (event) => cat.onSecretKey(event), { signal: life.signal });

  const { canvas, context } = createSurface(preview.width, preview.height);
  canvas.className = 'sunken';
  const diary = make('p', 'purrlet-diary');
  const out = pushButton('', () => (cat.enabled ? cat.stop() : cat.start()));
  // A lifetime of their own for the controls that are rebuilt, so that the old slider can be let
  // go while the window stays open.
  let controls = life.child();
  const refresh = () => {
    const { petted, naps, pinnetVisits } = cat.stats;
    // Set as markup because the text itself contains line breaks.
    diary.innerHTML = t(
      'purrlet.diary',
      cat.getStateLabel(),
      t(`purrlet.mood.${cat.mood}`),
      petted,
      naps,
      pinnetVisits,
    );
    out.textContent = t(cat.enabled ? 'purrlet.in' : 'purrlet.out');
    renderCoatRibbon(cat, body);
    // The mode can change without a click here, so the buttons are set from the settings;
    // modeControls puts the data-mode mark on them.
    for (const input of body.querySelectorAll<HTMLInputElement>('input[data-mode]')) {
      input.checked = input.dataset.mode === cat.settings.mode;
    }
  };
  // Builds everything that contains words again when the language changes. Canvas, diary and the
  // in-or-out button are made once outside and only moved into the new layout, so the loop can go
  // on drawing on the same context.
  showInLanguage(life, () => {
    controls.end();
    controls = life.child();
    winManager.setTitle(basket.id, t('purrlet.basketTitle'));
    body.replaceChildren(
      make(
        'div',
        'purrlet-top',
        canvas,
        make(
          'div',
          'purrlet-side',
          diary,
          make(
            'div',
            'purrlet-buttons',
            pushButton(t('purrlet.pet'), () => cat.pet()),
            pushButton(t('purrlet.yarn'), () => {
              cat.start();
              cat.throwYarn();
            }),
            out,
          ),
        ),
      ),
      group(t('purrlet.coats'), make('div', 'purrlet-coat-ribbon')),
      group(t('purrlet.modes'), ...modeControls(cat, controls)),
    );
    // Has to come after the new layout is in place: it fills the coat ribbon, which is empty at
    // this point, and labels the button.
    refresh();
  });
  startBasketPreviewLoop(cat, context, life, refresh);
  return refresh;
}

function modeControls(cat: AppPurrlet, life: Lifetime): HTMLElement[] {
  const { settings } = cat;
  const choices = optionButtons<Mode>(
    modes.map((mode) => [mode, t(`purrlet.mode.${mode}`)]),
    settings.mode as Mode,
    (mode) => cat.setMode(mode),
  );
  // The buttons come in the order of modes, so the index finds the mode of each one; refresh
  // relies on this mark.
  choices.forEach((choice, index) => {
    choice.querySelector('input')!.dataset.mode = modes[index]!;
  });
  // Writes straight into the cat's settings and then saves them, unlike the mode, which goes
  // through setMode.
  const flip = (key: 'pawprints' | 'sound') =>
    checkBox(t(`purrlet.${key}`), settings[key], (isOn) => {
      settings[key] = isOn;
      cat.saveSettings();
    }).element;
  const speed = createSlider(
    {
      value: cat.speed,
      min: 2,
      max: 7,
      step: 0.5,
      length: 110,
      onChange: (value) => {
        settings.speed = value;
        cat.saveSettings();
      },
    },
    life,
  );
  return [
    make(
      'div',
      'purrlet-columns',
      make('div', 'purrlet-column', ...choices),
      make(
        'div',
        'purrlet-column',
        flip('pawprints'),
        flip('sound'),
        make('div', 'purrlet-speed', t('purrlet.speed'), speed.element),
      ),
    ),
  ];
}

export function getCoatRibbonHtml(cat: AppPurrlet): string {
  return cat
    .getVisibleCoatIds()
    .map((id) => {
      const { nameRu, nameEn, fullRu, fullEn, swatch } = cat.getCoats()[id]!;
      // The mark is right when the ribbon is built; renderCoatRibbon moves it later without
      // building the buttons again.
      const isWorn = id === cat.getCurrentCoat().id;
      return (
        `<button type="button" class="purrlet-coat-swatch${isWorn ? ' is-active' : ''}" data-purrlet-coat="${id}"` +
        ` title="${escape(inLanguage([fullRu, fullEn]))}">` +
        `<span class="purrlet-coat-dot" style="background:${swatch}"></span>${escape(inLanguage([nameRu, nameEn]))}</button>`
      );
    })
    .join('');
}

/** Built anew only when a coat has come to light; otherwise only the worn one is marked. */
export function renderCoatRibbon(cat: AppPurrlet, body: HTMLElement): void {
  const ribbon = body.querySelector('.purrlet-coat-ribbon');
  if (!ribbon) return;
  // Only the numbers are compared. A fresh ribbon has 0 children and is therefore filled, and the
  // click listeners are added to new buttons only, never twice to the same one.
  if (ribbon.childElementCount !== cat.getVisibleCoatIds().length) {
    ribbon.innerHTML = getCoatRibbonHtml(cat);
    for (const button of ribbon.querySelectorAll<HTMLElement>('[data-purrlet-coat]')) {
      button.addEventListener('click', () => cat.setCoat(button.dataset.purrletCoat!));
    }
  }
  for (const button of ribbon.querySelectorAll<HTMLElement>('[data-purrlet-coat]')) {
    button.classList.toggle('is-active', button.dataset.purrletCoat === cat.getCurrentCoat().id);
  }
}

export function startBasketPreviewLoop(
  cat: AppPurrlet,
  context: CanvasRenderingContext2D,
  life: Lifetime,
  refresh: () => void,
): void {
  // Both start empty, so the first pass draws the picture and refreshes the texts.
  let shown = '';
  let told = '';
  const next = () => {
    // The latest request is kept on the cat, where the end of the window's lifetime finds it and
    // cancels it.
    cat.basketAnimId = requestAnimationFrame(next);
    // The loop moves the cat's frame counter on only while the cat is at home, for the sleeping
    // picture.
    if (!cat.enabled) cat.frame++;
    const posture = previewPosture(cat);
    // Names all that the picture depends on; mirroring is left out because previewPosture never
    // mirrors.
    const picture = `${posture.name}${posture.frame}${cat.settings.coat}`;
    if (picture !== shown) drawBasketPreview(cat, context, posture);
    shown = picture;
    // Pettings and naps are not part of this, so a change in them alone reaches the diary through
    // the returned refresh.
    const news = `${cat.enabled}${cat.state}${cat.mood}`;
    if (news !== told) refresh();
    told = news;
  };
  next();
  life.onEnd(() => cancelAnimationFrame(cat.basketAnimId));
}

/** Out on the desktop it does what it does; at home it sleeps, unless somebody says a word that it knows. */
function previewPosture(cat: AppPurrlet): Posture {
  if (cat.now() < cat.basketPerkUntil) return { name: 'alert', frame: 0, isMirrored: false };
  // One sleeping picture lasts 80 frames: a counter of 400 gives number 5. The number is not
  // wrapped here.
  if (!cat.enabled) return { name: 'sleep', frame: Math.floor(cat.frame / 80), isMirrored: false };
  const posture = postureOf(cat);
  // Postures outside this list, such as walking about, are shown as plain sitting in the basket.
  const isAtHome = ['sit', 'wash', 'yawn', 'purr', 'sleep', 'away', 'alert', 'bat'].includes(posture.name);
  return isAtHome ? { ...posture, isMirrored: false } : { name: 'sit', frame: 0, isMirrored: false };
}

/**
 * The order makes the depth: back of the basket, cat, then the front over it. A sleeping or
 * purring cat lies 2 pixels lower, at 3 instead of 1.
 */
export function drawBasketPreview(cat: AppPurrlet, context: CanvasRenderingContext2D, posture: Posture): void {
  paintBasketBack(context, preview.width, preview.height);
  const sinks = posture.name === 'sleep' || posture.name === 'purr' ? 2 : 0;
  paintRuns(context, pictureOf(posture), cat.getCurrentCoat().palette, 8, 1 + sinks);
  paintBasketFront(context, preview.height);
}
