/*
 * Prepares the scenes to be photographed, as a list of entries that each hold one do made by
 * after(). Each call passes three strings: the name of a step in solution.ts, a few deeds in the
 * same small language, and source text that arranges the scene through g. The step names are
 * repeated here by hand, so a step renamed in solution.ts has to be renamed here too.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const { after } = momentsOf('caseworks105');

/**
 * The last string is code in text form, so the type checker doesn't look inside it, and the bank
 * scene has to import its own module. That scene gives seven visits four updates of 0.1 each, 0.4
 * of game time per visit.
 */
export const shots = [
  {
    do: after(
      'a doctor at war',
      'at street\nat street2',
      `g.place('drovik', 'street2', 400, 176, 'e'); g.place('plimb', 'street2', 366, 184, 's'); g.centerCam(true);
      g.say('plimb', 'Улицу облизали! Всю! Даже люк!');`,
    ),
  },
  {
    do: after(
      'no weight',
      'at skewbar',
      `g.place('drovik', 'skewbar', 66, 180, 'e'); g.place('plimb', 'skewbar', 30, 186, 'e');
      g.say('tessick', 'Граждане! Сила притяжения снята с дежурства!');`,
    ),
  },
  {
    do: after(
      'a plug',
      'at street2',
      `g.visit.battle = { foe: 'auntie', turn: 'defend' };
      g.closeup = { kind: 'battle5', foe: 'auntie', t0: g.time, foeAct: '', drovikAct: '' };
      g.talkTo('battle5'); g.say('auntie', 'Без шарфа! На карантин!', { x: 84, y: 52, width: 150 });`,
    ),
  },
  {
    do: after(
      'a hug',
      'at street2',
      `const { Bank } = await import('/js/games/adventures/caseworks105/bank/bank.ts');
      g.flags.bankOpen = true;
      const bank = new Bank(g); Object.assign(g, { mode: 'bank', drive: bank });
      for (const node of ['laundry', 'fund', 'island', 'yacht', 'uncle', 'uncle', 'circus']) {
        bank.node(node); bank.update(1); g.skipLine(); for (let step = 0; step < 4; step++) g.update(0.1);
      }
      g.bubbles.clear(); ui.moveTo(240, 60);`,
    ),
  },
  {
    do: after(
      'a cannon',
      'at street2',
      `g.closeup = { kind: 'firewall5', t0: g.time, cols: 'жоз', read: 2, words: { x: 160, y: 34 } };
      g.hideUI = true; g.say(null, '«О».', { key: 'firewall' });`,
    ),
  },
  {
    do: after(
      'one button',
      'at street2\nuse car\nsay site',
      `g.place('drovik', 'site', 100, 180, 'e'); g.place('plimb', 'site', 136, 186, 'e');
      g.say('internet', 'Ошибка 404. Вы меня искали? Я нашёлся!');`,
    ),
  },
];
