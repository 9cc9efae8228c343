import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton, type AppButtonProps } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';

/** Where the learner stands with a batch. */
export type BatchState = 'own' | 'waiting' | 'pending' | 'open' | 'closed';

interface BatchActionsProps {
  state: BatchState;
  isNominationBatch: boolean;
  hasSessions: boolean;
  isExpanded: boolean;
  /** The button of this batch waits for the server's reply. */
  isWaiting: boolean;
  isDisabled: boolean;
  onOpen: () => void;
  onEnroll: () => void;
  onDecline: () => void;
  onEnrollReportees: () => void;
  onToggleSessions: () => void;
}

const Button = ({ isQuiet, ...props }: AppButtonProps & { isQuiet?: boolean }) => (
  <AppButton
    buttonNeutral
    textType={TextType.SSEMIBOLD}
    {...props}
    containerStyle={[styles.button, isQuiet && styles.quiet]}
    textStyle={isQuiet && styles.quietText}
  />
);

const Label = ({ text }: { text: string }) => (
  <View style={styles.label}>
    <AppText type={TextType.SSEMIBOLD} style={styles.labelText}>
      {text}
    </AppText>
  </View>
);

/** The buttons for a batch in the list, or a label that says what the learner is waiting for. */
export function BatchActions(props: BatchActionsProps) {
  const { state, isWaiting, isDisabled, isExpanded } = props;
  const { common, module } = CurrentLanguage.Language;
  const isOwn = state === 'own' || state === 'waiting';
  const { hasReportees } = AppHelper.getAppUser();
  if (state === 'closed' && !hasReportees && !props.hasSessions) return null;
  return (
    <View style={styles.row}>
      {state === 'own' && <Button title={module.learnNow} onPress={props.onOpen} disabled={isDisabled} />}
      {state === 'waiting' && (
        <Label text={props.isNominationBatch ? module.nominatedText : module.waitListedText} />
      )}
      {state === 'pending' && <Label text={common.pending} />}
      {state === 'open' && (
        <Button
          title={module.enrollNow}
          onPress={props.onEnroll}
          disabled={isDisabled}
          showSpinner={isWaiting}
        />
      )}
      {isOwn && props.isNominationBatch && (
        <Button
          isQuiet
          title={module.decline}
          onPress={props.onDecline}
          disabled={isDisabled}
          showSpinner={isWaiting}
        />
      )}
      {hasReportees && <Button isQuiet title={module.enrollReportees} onPress={props.onEnrollReportees} />}
      {props.hasSessions && (
        <Button
          isQuiet
          fontIcon
          isRightSidedIcon
          image={isExpanded ? ImageAssets.upArrowSVG : ImageAssets.downArrowSVG}
          size={12}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          title={module.sessions}
          onPress={props.onToggleSessions}
          aria-expanded={isExpanded}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  button: { height: 36, paddingVertical: 0, paddingHorizontal: 14, elevation: 0, shadowOpacity: 0 },
  quiet: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  quietText: { color: Theme.PRIMARYCOLOR },
  label: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.WAITLIST_BORDER,
  },
  labelText: { color: Theme.WAITLIST_BORDER },
});
