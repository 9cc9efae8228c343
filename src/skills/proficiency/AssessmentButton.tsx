import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { IndicatorSize } from '../../ui/LoadingMask';
import { SVGView } from '../../ui/pictures/SVGView';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';
import { usePending } from '../usePending';
import type { AssessmentAction } from './assessmentAction';

interface AssessmentButtonProps {
  action: AssessmentAction;
  onPress: () => void;
}

/** Starts the assessment of a skill. Otherwise shows that it is completed, or that none is available. */
export function AssessmentButton({ action, onPress }: AssessmentButtonProps) {
  const [isTipVisible, setTipVisible] = useState(false);
  const [start, isStarting] = usePending(onPress);
  const { assessmentCompletedCTA, takeAssessment, retakeAssessment, assessmentNotConfiguredInfo } =
    CurrentLanguage.Language.mySkills;
  const { BLACK, ENROLL_NOW_BG, DISABLED_TEXT, PRIMARYCOLOR } = CurrentTheme.Theme;
  const looks = {
    completed: { text: assessmentCompletedCTA, color: ENROLL_NOW_BG },
    notConfigured: { text: takeAssessment, color: DISABLED_TEXT },
    retake: { text: retakeAssessment, color: PRIMARYCOLOR },
    take: { text: takeAssessment, color: PRIMARYCOLOR },
  };
  const { text, color } = looks[action];
  const isCompleted = action === 'completed';
  return (
    <View style={styles.place}>
      <Tooltip
        isAbove
        isVisible={isTipVisible}
        text={assessmentNotConfiguredInfo}
        textType={TextType.XSNORMAL}
        color={BLACK}
        onClose={() => setTipVisible(false)}
      >
        <Touchable
          disabled={isCompleted || isStarting}
          onPress={action === 'notConfigured' ? () => setTipVisible(true) : start}
          style={[styles.button, !isCompleted && [styles.outlined, { borderColor: color }]]}
          testID="skill-assessment"
        >
          {isCompleted && <SVGView source={SvgAssets.tickSvg} width={16} height={14} fill={color} />}
          {isStarting && <Spinner size={IndicatorSize.SMALL} color={color} />}
          <AppText
            type={TextType.XSSEMIBOLD}
            numberOfLines={2}
            style={[styles.text, !isCompleted && styles.centered, { color }]}
          >
            {text}
          </AppText>
        </Touchable>
      </Tooltip>
    </View>
  );
}

const styles = AppStyleSheet.create({
  place: { alignSelf: 'center', width: '90%' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 36,
  },
  outlined: { paddingHorizontal: 8, borderWidth: 1, borderRadius: 18 },
  text: { flexShrink: 1 },
  centered: { textAlign: 'center' },
});
