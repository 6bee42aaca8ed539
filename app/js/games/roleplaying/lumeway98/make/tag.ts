import * as board from '../data/board.ts';
import { digest, referenceRun } from '../rules/board.ts';

/** What a build says of its «Рубеж»: the rules as one number, and how two games come out under them. */
export const simulationTexts = () => ({
  SIM_TAG: digest([board.GIFTS, board.LINKS, board.WEEKS, board.PERKS]),
  SIM_SOLO: referenceRun(98, 1),
  SIM_CREW: referenceRun(98, 3),
});
