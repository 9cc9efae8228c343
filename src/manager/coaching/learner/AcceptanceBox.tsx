import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppImage } from '../../../ui/pictures/AppImage';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { CoachingHistoryDetailedView } from '../history/CoachingHistoryDetailedView';
import { CoachLine } from './CoachLine';

export interface AcceptanceBoxHandle {
  open: (coaching: CoachingSession) => void;
}

interface AcceptanceBoxProps {
  ref: Ref<AcceptanceBoxHandle>;
  navigation: Navigation;
  /** Called after each try to accept the coaching. */
  onAnswered: () => void;
  onClosed: () => void;
  onFailed: (coaching: CoachingSession, isRefused: boolean) => void;
}

/** A pop-up in which the learner reads and accepts a coaching by skills. */
export function AcceptanceBox({ ref, navigation, onAnswered, onClosed, onFailed }: AcceptanceBoxProps) {
  const box = useRef<ModalBoxHandle>(null);
  const [coaching, setCoaching] = useState<CoachingSession>();
  const shownId = useRef<number>(undefined);
  const open = (opened: CoachingSession) => {
    shownId.current = opened.coachingId;
    setCoaching(opened);
    box.current?.open();
  };
  useImperativeHandle(ref, () => ({ open }));
  return (
    <AppModalBox
      ref={box}
      swipeToClose
      backButtonClose
      backdropPressToClose
      backdropColor={Theme.BLACK}
      onClosed={onClosed}
      style={styles.box}
    >
      <View style={styles.header}>
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
          {CurrentLanguage.Language.coach.acceptance.coachingList}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.wrongUnFilledSVG}
          size={20}
          tintColor={Theme.BLACK}
          accessibilityLabel={CurrentLanguage.Language.common.closeText}
          touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
          onPress={() => box.current?.close()}
        />
      </View>
      {coaching && (
        <CoachingHistoryDetailedView
          key={coaching.coachingId}
          isUserView
          navigation={navigation}
          coachingData={coaching}
          renderLernerHeader={() => (
            <View style={styles.coach}>
              <CoachLine coaching={coaching} />
            </View>
          )}
          onCloseModal={() => {
            // By the time this coaching is accepted, the box may show another one.
            if (shownId.current === coaching.coachingId) box.current?.close();
            onAnswered();
          }}
          openModal={() => open(coaching)}
          onFailed={(isRefused) => onFailed(coaching, isRefused)}
        />
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '92%', maxWidth: 560, height: '85%', overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingTop: 16, paddingHorizontal: 24 },
  title: { flex: 1, color: Theme.BLACK },
  coach: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
