/*
 * Lets the player pick the hour and the weather while the world shows the result. Two hours are
 * kept: the chosen one, which jumps with keys and clicks, and the viewed one, which glides after
 * it in frame and drives the game clock. Weather takes effect at once when its button is used.
 * Applying settles the clock on the chosen hour, while going back restores the clock and weather
 * noted on opening.
 */
import { make } from '#lib/make.ts';
import { clamp } from '../../core/math.ts';
import { WEATHER } from '../../drive/weather.ts';
import { environment } from '../../view/light.ts';
import type { Menus, Screen } from '../menus.ts';

/** A strip of hours: the world follows the chosen one, quickly from afar. */
export function timeScreen(menus: Menus): void {
  const { ui, g } = menus;
  const before = { clock: g.clock, weather: g.weather };
  // Starts at the nearest half hour, so a clock of 13.3 becomes 13.5. From then on it may leave 0
  // to 24 in either direction: stepping past midnight gives 24.5, not 0.5, which keeps the glide
  // going forward instead of back through the whole day. It is wrapped only where it is shown or
  // stored.
  let at = Math.round(g.clock * 2) / 2;
  let view = g.clock;
  const strip = menus.nav(Object.assign(make('canvas', 'apxa-hours'), { width: 720, height: 86 }));
  strip.tabIndex = 0;
  strip.dataset.first = '1';
  const pen = strip.getContext('2d')!;
  const draw = () => {
    const { width: w, height: h } = strip;
    for (let x = 0; x < w; x += 4) {
      // Samples the sky every 4 pixels, 180 times over the day, with fixed weather, so the strip
      // does not change with the weather chosen below it.
      const { horizon, zenith } = environment(
        (x / w) * 24,
        0,
        { rain: 0, storm: 0, mist: 0, wet: 0, cover: 0.2, wind: 0 },
        0,
      );
      // Clamping comes before the power, since a negative number raised to 0.45 is NaN and would
      // spoil the colour string.
      const colour = (rgb: readonly number[]) =>
        `rgb(${rgb.map((one) => Math.round(clamp(one, 0, 1) ** 0.45 * 255)).join()})`;
      const sky = pen.createLinearGradient(0, 0, 0, h);
      sky.addColorStop(0, colour(zenith));
      sky.addColorStop(1, colour(horizon));
      pen.fillStyle = sky;
      pen.fillRect(x, 0, 4, h);
    }
    pen.font = 'bold 13px Arial';
    pen.textAlign = 'center';
    for (let hour = 0; hour < 24; hour += 3) {
      pen.fillStyle = 'rgba(255,255,255,0.85)';
      pen.fillRect((hour / 24) * w, h - 10, 1.5, 10);
      if (hour) pen.fillText(String(hour), (hour / 24) * w, h - 16);
    }
    const mark = (hour: number, colour: string, wide: number) => {
      pen.fillStyle = colour;
      pen.fillRect(((((hour % 24) + 24) % 24) / 24) * w - wide / 2, 0, wide, h);
    };
    mark(view, 'rgba(255,255,255,0.5)', 2);
    mark(at, '#ff7a2a', 4);
  };
  const told = make('p', 'apxa-clock');
  const step = (hours: number) => {
    at += hours;
    ui.audio.play('blip');
  };
  const apply = () => {
    view = at;
    g.clock = ((at % 24) + 24) % 24;
    ui.audio.play('select');
    menus.pop();
  };
  // Takes the shorter way round the clock. With 23 chosen and a click on 1, (1 - 23 + 36) % 24 -
  // 12 is 2, so the hour becomes 25 and is shown as 1:00. The 36 keeps the left side of %
  // positive.
  strip.addEventListener('click', ({ offsetX }) => {
    const wanted = Math.round((offsetX / strip.clientWidth) * 48) / 2;
    at += ((wanted - (at % 24) + 36) % 24) - 12;
  });
  const sky = make(
    'div',
    'apxa-row',
    ...Object.entries(WEATHER).map(([id, { name }]) =>
      menus.button(
        name,
        () => {
          g.setWeather(id, true);
          for (const button of sky.children) button.classList.toggle('apxa-on', button.textContent === name);
        },
        id === g.weather ? 'apxa-on' : '',
      ),
    ),
  );
  const scr: Screen = {
    el: menus.page(
      'Час и погода',
      'apxa-time',
      told,
      strip,
      sky,
      menus.hints(['Q E', 'Час'], ['Enter', 'Так и оставить'], ['Esc', 'Как было']),
    ),
    frame(dt) {
      const d = at - view;
      // Covers five times the remaining distance per unit of dt, but at least 3 hours, and never
      // more than what is left, so it cannot overshoot. With 6 hours to go and dt at 0.1 it moves
      // 3 hours. The cap on dt keeps a long frame from becoming one big jump.
      if (Math.abs(d) < 0.001) view = at;
      else view += Math.sign(d) * Math.min(Math.abs(d), Math.max(3, 5 * Math.abs(d)) * Math.min(dt, 0.1));
      g.clock = ((view % 24) + 24) % 24;
      const shown = ((at % 24) + 24) % 24;
      told.textContent = `${Math.floor(shown)}:${String(Math.round((shown % 1) * 60)).padStart(2, '0')}`;
      draw();
    },
    back() {
      g.clock = before.clock;
      g.setWeather(before.weather, true);
      menus.pop();
    },
    onKey({ code }) {
      // Enter and Space apply the hour only while the strip has the focus; elsewhere they return
      // false, as unhandled keys do, and so stay free for the weather buttons.
      const isStrip = menus.top?.focus === strip;
      if (isStrip && ['Enter', 'NumpadEnter', 'Space'].includes(code)) apply();
      else if (code === 'KeyQ' || code === 'PageUp') step(-1);
      else if (code === 'KeyE' || code === 'PageDown') step(1);
      else if (isStrip && code === 'ArrowLeft') step(-0.5);
      else if (isStrip && code === 'ArrowRight') step(0.5);
      else return false;
      return true;
    },
  };
  menus.push(scr);
}
