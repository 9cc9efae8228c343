import { useEffect, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../../shell/registry';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../../ui/dialogs/BottomConfirmationModal';
import { LoadingMask } from '../../../ui/LoadingMask';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useLater } from '../../../ui/useLater';
import { useLeaveConfirmation } from '../../../ui/useLeaveConfirmation';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';
import { PerformanceCoachingHeaderView } from './PerformanceCoachingHeaderView';
import { PerformanceCoachingTabNavigator } from './PerformanceCoachingTabNavigator';
import { usePerformanceCoaching } from './usePerformanceCoaching';

const nobody = { userId: 0, userName: '' };
/** Time for the keyboard to close before the panel opens at the bottom, in milliseconds. */
const PAUSE = 500;

/** Where a manager coaches somebody by their skills, with modules and feedback. */
export function PerformanceCoachingView({ navigation, route }: ScreenProps<'COACHING_CREATION_VIEW'>) {
  const { reporteeItem = nobody, kpiMetricSummaryItem = null } = route.params ?? {};
  const question = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const coaching = usePerformanceCoaching(reporteeItem.userId, () => {
    letGo();
    closeOwnScreen(navigation);
  });
  const { hasInput, showLoadingMask } = coaching;

  const leave = useRef(() => {});
  /** Leave only when the panel has closed; otherwise, a second press would hit what is below it. */
  const isLeaving = useRef(false);
  const ask = (goOn: () => void) => {
    leave.current = goOn;
    isLeaving.current = false;
    const pause = Keyboard.isVisible() ? PAUSE : 0;
    later(() => question.current?.open(), pause);
  };
  const letGo = useLeaveConfirmation(hasInput, ask, coaching.dropDraft);
  useEffect(() => {
    navigation.setParams({ handleBack: () => navigation.goBack() });
  }, [navigation]);

  const { coach, login, module } = CurrentLanguage.Language;
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration />
      <PerformanceCoachingHeaderView
        navigation={navigation}
        reporteeItem={reporteeItem}
        kpiMetricSummaryItem={kpiMetricSummaryItem}
        activeCoachingTypeIndex={coaching.coachingReasonId}
        setActiveCoachingTypeIndex={coaching.setCoachingReasonId}
      />
      <PerformanceCoachingContext.Provider value={coaching.shared}>
        <PerformanceCoachingTabNavigator />
      </PerformanceCoachingContext.Provider>
      {showLoadingMask && <LoadingMask style={styles.mask} />}
      <BottomConfirmationModal
        forwardedRef={question}
        title={coach.exitAlertTitle}
        message={coach.exitMessage}
        cancelButtonText={module.cancelText}
        submitButtonText={login.goBack}
        onCancel={() => question.current?.close()}
        onSubmit={() => {
          isLeaving.current = true;
          question.current?.close();
        }}
        onClosed={() => {
          if (!isLeaving.current) return;
          isLeaving.current = false;
          leave.current();
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  mask: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: Theme.OVERLAY_BACKGROUND_COLOR,
  },
});
