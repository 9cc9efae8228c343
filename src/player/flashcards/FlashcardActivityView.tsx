import { ActivityLoader } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useFreeOrientation } from '../useFreeOrientation';
import { OpenDeck } from './OpenDeck';
import { fetchFlashActivity } from './requests';

/** A deck of cards to swipe through, with small questions in between. */
export function FlashcardActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={fetchFlashActivity} needsConnection>
      {(open) => <OpenDeck {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
