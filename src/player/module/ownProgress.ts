import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import type { Opening, OpenModule, SelectedModule } from './openingOf';

/** The module that was asked for. A partner's module may have the same id as one of ours. */
interface AskedModule extends Pick<SelectedModule, 'moduleId'> {
  isHostedModule: boolean;
}

const placeOf = ({ moduleId, isHostedModule }: AskedModule) =>
  `${isHostedModule ? 'hosted ' : ''}module ${moduleId}`;

/** Repeats what the learner has just done, when this module opens again or is open a second time. */
export const rememberOwnProgress = (
  asked: AskedModule,
  repeat: (opening: OpenModule) => void,
  end?: Promise<unknown>,
) =>
  rememberOwnWrite<Opening>(
    placeOf(asked),
    (opening) => {
      if (opening.kind === 'open') repeat(opening);
      return opening;
    },
    end,
  );

export const withOwnProgress = (asked: AskedModule, opening: Opening) =>
  withOwnWrites(placeOf(asked), opening);

export const forgetOwnProgress = (asked: AskedModule) => forgetOwnWrites(placeOf(asked));
