import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { EvaluationType } from '../../../models/evaluationKinds';
import { AppText, TextType } from '../../../ui/AppText';
import { BetaTag } from '../../../ui/BetaTag';
import { AppImage } from '../../../ui/pictures/AppImage';
import { LazySVGView } from '../../../ui/pictures/LazySVGView';
import { raisedCard } from '../../../ui/raisedCard';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';
import type { EvaluationGroup } from './evaluationGroups';

interface PeopleEvaluationItemProps {
  evaluation: EvaluationGroup;
  /** True on a page of its own, where two tiles fit side by side; with large text, only one. */
  isInGrid: boolean;
  onPress: () => void;
}

/** One kind of task that waits for the user. */
export function PeopleEvaluationItem({ evaluation, isInGrid, onPress }: PeopleEvaluationItemProps) {
  const {
    isOJT = false,
    isForm = false,
    isAssessment = false,
    ojtType,
    evaluationType: type = 0,
  } = evaluation;
  const category = Number(evaluation.evaluationCategory);
  const title = PeopleEvaluationHelper.getEvaluationCategoryText(
    category,
    type,
    isOJT,
    isForm,
    ojtType,
    isAssessment,
  );
  const color = PeopleEvaluationHelper.getEvaluationCategoryIconColor(
    category,
    type,
    isOJT,
    isForm,
    isAssessment,
  );
  const is360 = type === EvaluationType['360_DEGREE_FEEDBACK'];
  const { common, ojt } = CurrentLanguage.Language;
  const { count } = evaluation;
  const pending = (count ?? '') === '' ? common.pending : fillTerms(ojt.pendingCount, { count });
  return (
    <Touchable
      accessibilityLabel={`${title}, ${pending}`}
      onPress={onPress}
      testID={`inbox-${evaluation.key}`}
      style={[styles.tile, isInGrid && styles.inGrid]}
    >
      <View style={[styles.band, { backgroundColor: color }]}>
        <LazySVGView
          source={PeopleEvaluationHelper.getEvaluationCategoryIcon(
            category,
            type,
            isOJT,
            isForm,
            isAssessment,
          )}
          width={44}
          height={44}
          fill={CurrentTheme.Theme.WHITE}
        />
        {isOJT && ApplicationSettingsHelper.ojtConfiguration.isBeta === true && (
          <BetaTag containerStyle={styles.beta} />
        )}
        <View style={styles.badge}>
          <AppText type={TextType.XSSEMIBOLD} style={styles.badgeText}>
            {pending}
          </AppText>
        </View>
      </View>
      <AppText type={TextType.SEMIBOLD} numberOfLines={textScale() > 1 ? 4 : 2} style={styles.title}>
        {title}
      </AppText>
      <View style={styles.action}>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={styles.actionText}>
          {PeopleEvaluationHelper.getButtonText(is360, isOJT, isForm, ojtType, isAssessment, type)}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={18}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        />
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tile: { ...raisedCard, width: 164, margin: 6 },
  inGrid: { width: 'auto', maxWidth: 164 * textScale(), flexGrow: 1, flexBasis: 132 * textScale() },
  band: {
    minHeight: 96,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: 12,
    borderTopStartRadius: 10,
    borderTopEndRadius: 10,
  },
  beta: { position: 'absolute', top: 8, start: 8 },
  badge: {
    position: 'absolute',
    top: 8,
    end: 8,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: Theme.PENDING_EVALUATIONS_COLOR,
  },
  badgeText: { color: Theme.WHITE },
  title: { flexGrow: 1, minHeight: 40, marginTop: 10, marginHorizontal: 12, color: Theme.TEXTCOLOR },
  action: { flexDirection: 'row', alignItems: 'center', gap: 4, padding: 12, paddingTop: 8 },
  actionText: { flexShrink: 1, color: Theme.PRIMARYCOLOR },
});
