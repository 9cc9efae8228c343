import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import type { TeamAction } from './teamRules';

interface ActionButtonProps {
  title: string;
  onPress?: () => void;
  type?: ButtonTypes;
  disabled?: boolean;
  testID: string;
}

function ActionButton({ title, type = ButtonTypes.SUCCESS, ...props }: ActionButtonProps) {
  return (
    <AppButton
      buttonNeutral
      title={fillTerms(title)}
      type={type}
      textType={TextType.SEMIBOLD}
      containerStyle={[CommonStyles.hideShadow, styles.button]}
      touchableStyle={styles.area}
      {...props}
      onPress={props.onPress}
    />
  );
}

interface TeamActionBarProps {
  action: TeamAction;
  isSending: boolean;
  onAnswer: (isAccepted: boolean) => void;
  onAsk: () => void;
  /** Absent where nobody posts to teams. */
  onPost?: () => void;
  /** Absent where teams have no chat. */
  onChat?: () => void;
  isAlone: boolean;
}

/** What the signed-in user can do in a team, at the bottom of its page. */
export function TeamActionBar(props: TeamActionBarProps) {
  const { action, isSending, onAnswer, onAsk, onPost, onChat } = props;
  const { team } = CurrentLanguage.Language;
  const bar = (buttons: ReactNode) => (
    <BottomBar isBare isLast style={styles.bar}>
      {buttons}
    </BottomBar>
  );
  switch (action) {
    case 'talk':
      return bar(
        <>
          {onPost && (
            <ActionButton
              title={team.postToBuzz}
              type={ButtonTypes.DEFAULT}
              onPress={onPost}
              testID="team-post"
            />
          )}
          {onChat && (
            <ActionButton
              title={team.goToChat}
              type={ButtonTypes.DEFAULT}
              onPress={onChat}
              disabled={props.isAlone}
              testID="team-chat"
            />
          )}
        </>,
      );
    case 'answerInvitation':
      return bar(
        <>
          <ActionButton
            title={team.acceptInvite}
            onPress={() => onAnswer(true)}
            disabled={isSending}
            testID="team-accept"
          />
          <ActionButton
            title={team.rejectInvite}
            type={ButtonTypes.ALERT}
            onPress={() => onAnswer(false)}
            disabled={isSending}
            testID="team-decline"
          />
        </>,
      );
    case 'wait':
      return bar(<ActionButton title={team.waitingForTeamOwnerApprove} disabled testID="team-waiting" />);
    case 'ask':
    case 'askAgain':
      return bar(
        <ActionButton
          title={action === 'ask' ? team.requestToJoin : team.requestToJoinAgain}
          onPress={onAsk}
          disabled={isSending}
          testID="team-ask"
        />,
      );
    default:
      return null;
  }
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', gap: 1, minHeight: 46, backgroundColor: Theme.WHITE },
  area: { flex: 1, borderRadius: 0 },
  button: { flexGrow: 1, minHeight: 46, borderRadius: 0 },
});
