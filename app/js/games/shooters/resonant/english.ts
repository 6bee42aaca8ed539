/*
 * Pairs each Russian text with its English one.
 */
import type { Book } from '#kits/games/words.ts';

/**
 * The Russian text itself is the key, so a change of wording there needs the same change here.
 * Marks such as {fire} have to stay in both.
 */
export const english: Book = {
  'E — открыть дверь': 'E — open the door',
  'E — подобрать': 'E — pick up',
  'E — открыть шкаф': 'E — open the cupboard',
  'E — закрыть шкаф': 'E — close the cupboard',
  'Удерживайте E — лечение': 'Hold E — treatment',
  'ACCESS DENIED — устраните угрозу': 'ACCESS DENIED — eliminate the threat',
  'Вы целы. Аптечку лучше оставить.': 'You are unhurt. Better leave the kit.',
  'Больше патронов не унести.': 'You cannot carry more rounds.',
  'МОНТИРОВКА · {fire} — удар · разбивайте ящики': 'CROWBAR · {fire}: strike · break crates',
  '9mm PISTOL · {reload} — перезарядка · {crowbar} / {pistol} — оружие':
    '9mm PISTOL · {reload}: reload · {crowbar} / {pistol}: weapons',
};
