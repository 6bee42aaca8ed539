/*
 * Opens the window and ties the faces to its size, its buttons and its frames. The size observer
 * gives the canvas its measure and makes the first faces, and after that each frame paints the
 * background, moves the faces and draws them. Clicks and buttons only change the list or the two
 * flags, which the next frame picks up.
 */
import './window.css';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { drawQuote, drawSmiley, move, newSmiley, type Smiley, slogans } from './smileys.ts';

/** A window full of faces. After a visit of the antivirus only one of them is left, and it has learned its lesson. */
export function openSmileys(isDisinfected: boolean): void {
  const opened = winManager.createWindow({
    id: `app_virus_${Date.now()}`,
    title: 'totally_not_a_virus.exe - FREE Smiley Screensaver 98',
    icon: 'file-virus',
    width: 540,
    height: 420,
    minWidth: 340,
    minHeight: 220,
  });
  const { body, life, id } = opened;
  const canvas = make('canvas');
  const stage = make('div', 'smiley-stage', canvas);
  const bar = make('div', 'smiley-bar');
  body.append(make('div', 'smileys', stage, bar));
  const context = canvas.getContext('2d');
  let smileys: Smiley[] = [];
  let isTurbo = false;
  let isDisco = false;

  const addSmiley = () => {
    // At most 60 faces, however often the button is pressed.
    if (smileys.length < 60) smileys.push(newSmiley(canvas.width, canvas.height, isTurbo));
  };
  // The observer reports once as soon as it begins to watch, so the first faces are made when the
  // stage's size is known. Later calls add none, because the list is already long enough.
  const sizes = new ResizeObserver(() => {
    Object.assign(canvas, { width: stage.clientWidth, height: stage.clientHeight });
    const first = isDisinfected ? 1 : 7;
    while (smileys.length < first) addSmiley();
    if (isDisinfected) Object.assign(smileys[0]!, { vx: 0.3, vy: 0.2 });
  });
  sizes.observe(stage);
  life.onEnd(() => sizes.disconnect());

  canvas.addEventListener('pointerdown', ({ offsetX, offsetY }) => {
    // Searched from the end, because later faces are painted over earlier ones.
    const hit = smileys.findLast(({ x, y, r }) => Math.hypot(offsetX - x, offsetY - y) <= r);
    if (!hit) return;
    window.soundSys?.playDing?.();
    // The last slogan is followed by the first.
    const next = slogans[(slogans.indexOf(hit.quote as (typeof slogans)[number]) + 1) % slogans.length];
    // A hit face turns round and gets a tenth faster with each click.
    Object.assign(hit, { quote: next, quoteTimer: 150, vx: -hit.vx * 1.1, vy: -hit.vy * 1.1 });
  });

  const setTurbo = (isOn: boolean) => {
    // The same ratio as 6 to 2.5 in newSmiley, so old and new faces keep alike speeds. Switching
    // off divides by it again.
    const factor = isOn ? 2.4 : 1 / 2.4;
    smileys = smileys.map((smiley) => ({ ...smiley, vx: smiley.vx * factor, vy: smiley.vy * factor }));
    isTurbo = isOn;
  };
  // The flags live outside this callback, so newly built buttons can show the present state.
  showInLanguage(life, () => {
    const toggle = (label: string, isOn: () => boolean, change: (isOn: boolean) => void) => {
      const button = pushButton(label, () => {
        change(!isOn());
        button.classList.toggle('is-pressed', isOn());
      });
      button.classList.toggle('is-pressed', isOn());
      return button;
    };
    bar.replaceChildren(
      pushButton(inLanguage(['Ещё смайлик!', 'More Smileys!']), addSmiley),
      toggle(inLanguage(['Турбо', 'Turbo']), () => isTurbo, setTurbo),
      toggle(
        inLanguage(['Диско', 'Disco']),
        () => isDisco,
        (isOn) => (isDisco = isOn),
      ),
      make('span'),
      pushButton(inLanguage(['Хватит', 'Enough']), () => winManager.closeWindow(id)),
    );
  });

  life.frames((_, now) => {
    if (!context || canvas.width === 0) return;
    const { width, height } = canvas;
    context.fillStyle = isDisco ? `hsl(${(now * 0.05) % 360} 60% 22%)` : '#000060';
    context.fillRect(0, 0, width, height);
    if (isDisco) {
      // Eight beams from the middle of the top edge, 45 degrees apart and 0.2 radians wide.
      for (let ray = 0; ray < 8; ray++) {
        const angle = now / 900 + (ray * Math.PI) / 4;
        context.fillStyle = `hsl(${ray * 45 + now * 0.1} 90% 55% / .22)`;
        context.beginPath();
        context.moveTo(width / 2, 0);
        context.lineTo(width / 2 + Math.cos(angle) * width, height);
        context.lineTo(width / 2 + Math.cos(angle + 0.2) * width, height);
        context.fill();
      }
    }
    // Moves by frames and not by time passed, so a faster screen makes faster faces.
    move(smileys, width, height);
    for (const smiley of smileys) drawSmiley(context, smiley, isDisco, now);
    // A second round puts the bubbles above all the faces. The dots go into a copy, and the face
    // keeps its slogan.
    for (const smiley of smileys) drawQuote(context, isDisinfected ? { ...smiley, quote: '...' } : smiley);
  });
}
