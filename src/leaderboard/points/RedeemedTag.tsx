import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppTag } from '../../ui/AppTag';
import { pointsText } from './pointsText';

export const RedeemedTag = ({ redeemedPoints }: { redeemedPoints: number }) => (
  <AppTag
    text={`${CurrentLanguage.Language.leaderBoard.redeemedText} ${pointsText(redeemedPoints)}`}
    ctrStyle={{ backgroundColor: ColorHelper(CurrentTheme.Theme.BLACK).alpha(0.3).css() }}
  />
);
