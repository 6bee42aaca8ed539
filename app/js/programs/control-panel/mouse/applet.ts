/*
 * Builds the mouse property sheet with its pages for buttons, pointers and motion. All pages edit
 * one working copy: controls write to it through change, and follow handlers bring the dependent
 * controls in line with it. Nothing reaches the storage or the mouse machine until the sheet
 * applies. In the other direction, settings that the machine takes from elsewhere are put into the
 * working copy while the window lives.
 */
import './mouse.css';
import './texts.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createSlider, type SliderOptions } from '#shell/controls/create-slider.ts';
import { checkBox, group, optionButtons, pushButton } from '#shell/controls/form.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { type PointerName, pointerNames, pointerPicture } from '#shell/pointers.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { t } from '#shell/texts.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import { customNameOf, customScheme } from '../own-schemes.ts';
import { createJackBox } from './jack-box.ts';
import type { MouseMachine } from './machine.ts';
import { mousePicture, speedPicture, trailPicture } from './pictures.ts';
import {
  baseSchemeOf,
  loadMouseSettings,
  type MouseSettings,
  nextScheme,
  pointerSchemes,
  saveMouseSettings,
} from './settings.ts';

type Working = WorkingCopy<MouseSettings>;

export function openMouseApplet(machine: MouseMachine): void {
  // The callback names the sheet before it is assigned, so pages must not change the working copy
  // while they are being built. Reading the constant that early would throw.
  const working: Working = new WorkingCopy(loadMouseSettings(), () => sheet?.setChanged(true));
  const sheet = openPropertySheet({
    id: 'app_mouse',
    title: 'mouse.title',
    icon: 'mouse',
    height: 336,
    pages: [
      { title: 'mouse.buttons', content: (life) => buttonsPage(working, life) },
      { title: 'mouse.pointers', content: (life) => pointersPage(working, life) },
      { title: 'mouse.motion', content: (life) => motionPage(working, life) },
    ],
    // The record is saved before the machine takes it, and both get the same value.
    apply: () => {
      saveMouseSettings(working.value);
      machine.applyMouseSettings(working.value);
    },
  });
  // There may be no sheet to follow. Otherwise the subscription is bound to the life of its window
  // and ends with it.
  if (sheet) machine.onMouseSettings(sheet.window.life, () => working.replace(machine.mouseSettings));
}

/**
 * The string is parsed as HTML, so it is meant for the fixed pictures of this applet and not for
 * text a user typed.
 */
const drawing = (markup: string) => {
  const box = make('span', 'sheet-drawing');
  box.innerHTML = markup;
  return box;
};

/** A slider between two words. */
function between(less: string, more: string, options: SliderOptions, life: Lifetime) {
  // The options come last and win over the defaults: the speeds run from 1 to 11, while the trail
  // narrows that to 2 to 10.
  const slider = createSlider({ length: 150, min: 1, max: 11, ticks: 1, ...options }, life);
  return { slider, element: make('div', 'mouse-ends', t(less), slider.element, t(more)) };
}

function buttonsPage(working: Working, life: Lifetime): HTMLElement {
  // Any value other than 'left' is shown as right-handed, so one of the two buttons is marked in
  // every case.
  const hands = optionButtons(
    [
      ['right', t('mouse.right')],
      ['left', t('mouse.left')],
    ],
    working.value.handedness === 'left' ? 'left' : 'right',
    (handedness) => working.change({ handedness }),
  );
  const picture = make('span');
  const note = make('p');
  const clicks = checkBox(t('mouse.clicks'), true, (clicksEnabled) => working.change({ clicksEnabled }));
  const speed = between(
    'mouse.slow',
    'mouse.fast',
    {
      name: t('mouse.doubleClick'),
      value: working.value.doubleClickSpeed,
      onInput: (doubleClickSpeed) => working.change({ doubleClickSpeed }),
    },
    life,
  );
  // Picture, note and check box follow the working copy rather than the click itself, so they also
  // change when the settings come from outside the page. For the left-handed the note names the
  // right button as the main one.
  working.follow(life, () => {
    const isLeft = working.value.handedness === 'left';
    picture.innerHTML = mousePicture(isLeft);
    note.textContent = t(isLeft ? 'mouse.mainIsRight' : 'mouse.mainIsLeft');
    clicks.input.checked = working.value.clicksEnabled;
  });
  // Read afresh at each use, so the box tests the slider's present position even before it is
  // applied. A value of 0 or NaN becomes 6, the default speed.
  const readSpeed = () => speed.slider.value || 6;
  return make(
    'div',
    'sheet-page',
    group(
      t('mouse.configuration'),
      make('div', 'mouse-hands', make('div', 'sheet-column', ...hands, note, clicks.element), picture),
    ),
    group(
      t('mouse.doubleClick'),
      make(
        'div',
        'mouse-hands',
        make('div', 'sheet-column', speed.element),
        make('div', 'sheet-column', t('mouse.testArea'), createJackBox(readSpeed, life)),
      ),
    ),
  );
}

function pointersPage(working: Working, life: Lifetime): HTMLElement {
  const schemes = createSelect(
    { items: [], width: 170, name: t('mouse.scheme'), onChange: (scheme) => working.change({ scheme }) },
    life,
  );
  // Own schemes have no pictures of their own and are drawn with those of the scheme they were
  // made from.
  const baseScheme = () => baseSchemeOf(working.value);
  const next = pushButton('', () => working.change({ scheme: nextScheme(working.value) }), 'mouse-next');
  setTip(next, t('mouse.nextScheme'));
  const list = createList<PointerName>(
    {
      columns: [{ label: '', text: (name) => t(`mouse.pointer.${name}`), width: 330 }],
      items: pointerNames,
      withoutHeader: true,
      // The picture depends on the scheme at the moment the row is made, so a change of scheme
      // shows only once the rows are made again.
      onRow: (row, name) => {
        const box = make('span', 'mouse-pointer-picture');
        box.innerHTML = pointerPicture(name, baseScheme()).markup;
        row.append(box);
      },
    },
    life,
  );
  list.element.classList.add('mouse-pointers');
  const remove = pushButton(t('btn.delete'), () => deleteScheme(working));
  // The base scheme whose pictures are on display, kept to avoid drawing them again without need.
  let shown = '';
  working.follow(life, () => {
    const { scheme, customSchemes } = working.value;
    // The choices are rebuilt before the value is set, so that a scheme saved a moment ago is
    // already among them. Own schemes carry a prefix in their value but show the bare name, which
    // keeps them apart from built-in ones of the same name.
    schemes.show([
      ...pointerSchemes.map((value) => ({ value, label: t(`mouse.scheme.${value}`) })),
      ...Object.keys(customSchemes).map((name) => ({ value: customScheme(name), label: name })),
    ]);
    schemes.value = scheme;
    // Built-in schemes have no custom name and cannot be deleted.
    remove.disabled = customNameOf(scheme) === undefined;
    // Moving from dino to an own scheme made from dino changes the selection but no picture, so
    // the list is left alone.
    if (shown === baseScheme()) return;
    shown = baseScheme();
    next.innerHTML = pointerPicture('default', shown).markup;
    list.show(pointerNames);
  });
  return make(
    'div',
    'sheet-page',
    make(
      'div',
      'sheet-row',
      group(
        t('mouse.scheme'),
        schemes.element,
        make(
          'div',
          'sheet-row',
          pushButton(t('mouse.saveAs'), () => saveSchemeAs(working)),
          remove,
        ),
      ),
      make('div', 'sheet-fill'),
      next,
    ),
    list.element,
  );
}

/**
 * Names are numbered from the count of own schemes plus one. If (1) was deleted and (2) and (3)
 * remain, counting starts at 3, finds it taken and settles on 4. The name is computed from the
 * current count on each call, so it is final only after the loop.
 */
function saveSchemeAs(working: Working): void {
  const { customSchemes } = working.value;
  let count = Object.keys(customSchemes).length + 1;
  const nameOf = () => `${t('mouse.ownScheme')} (${count})`;
  while (Object.hasOwn(customSchemes, nameOf())) count++; // One of them was deleted.
  const scheme = customScheme(nameOf());
  // Stores the built-in base even when the current scheme is an own one, so own schemes never
  // depend on each other. The new entry and its selection go in as one change, so no handler sees
  // a selected scheme that is not there.
  working.change({ customSchemes: { ...customSchemes, [nameOf()]: baseSchemeOf(working.value) }, scheme });
}

/**
 * Only the selected own scheme can go. The selection returns to default in the same change, and
 * the remaining schemes are unaffected because each records a built-in base.
 */
function deleteScheme(working: Working): void {
  const name = customNameOf(working.value.scheme);
  if (name === undefined) return;
  const others = Object.entries(working.value.customSchemes).filter(([other]) => other !== name);
  working.change({ customSchemes: Object.fromEntries(others), scheme: 'default' });
}

function motionPage(working: Working, life: Lifetime): HTMLElement {
  const speed = between(
    'mouse.slow',
    'mouse.fast',
    {
      name: t('mouse.speed'),
      value: working.value.pointerSpeed,
      onInput: (pointerSpeed) => working.change({ pointerSpeed }),
    },
    life,
  );
  // Its length stays in the working copy while trails are off, so switching them on again brings
  // back the former length.
  const trail = between(
    'mouse.short',
    'mouse.long',
    {
      name: t('mouse.trail'),
      min: 2,
      max: 10,
      value: working.value.trailLength,
      onInput: (trailLength) => working.change({ trailLength }),
    },
    life,
  );
  const show = checkBox(t('mouse.showTrail'), false, (pointerTrails) => working.change({ pointerTrails }));
  // The slider can be moved only while trails are shown. Check box and slider both take their
  // state from the working copy, so they agree however the setting was changed.
  working.follow(life, () => {
    show.input.checked = working.value.pointerTrails;
    trail.slider.disabled = !working.value.pointerTrails;
  });
  return make(
    'div',
    'sheet-page',
    group(
      t('mouse.speed'),
      make('div', 'sheet-row', drawing(speedPicture), speed.element),
      make('div', 'sheet-row', make('p', '', t('mouse.speedNote'))),
    ),
    group(
      t('mouse.trail'),
      make('div', 'sheet-row', drawing(trailPicture), make('div', 'sheet-column', show.element, trail.element)),
    ),
  );
}
