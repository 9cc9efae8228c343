import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Module } from '../../models/module/Module';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { CompletionBar } from './CompletionBar';
import type { ModuleTeamReport } from './requests';

interface ReporteeAverageCompletionItemProps {
  module: ModuleTeamReport;
  onPress: (module: ModuleTeamReport) => void;
}

/** The team's progress in one module. If nobody takes it, there is nothing to open. */
export const ReporteeAverageCompletionItem = memo(function ReporteeAverageCompletionItem({
  module,
  onPress,
}: ReporteeAverageCompletionItemProps) {
  const { moduleId, moduleName, moduleImage, skillName, userCount, averageScore } = module;
  const texts = CurrentLanguage.Language.peopleAnalytics;
  const kind = Module.getModuleTypeText(module);
  const completion = userCount ? Math.round((module.completionCount / userCount) * 100) : 0;
  const figures = [
    ...(userCount == null ? [] : [fillTerms(texts.learnersEnrolled, { participationCount: userCount })]),
    fillTerms(texts.assessmentAverageScore, { averageScore: averageScore || 'NA' }),
    fillTerms(texts.completionPercentage, { completionPercentage: completion }),
  ];
  return (
    <Touchable
      onPress={() => onPress(module)}
      disabled={userCount === 0}
      style={styles.card}
      testID={`module-${moduleId}`}
    >
      <PictureOrPlaceholder url={moduleImage} style={styles.picture} containerStyle={styles.frame} />
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
          {moduleName}
        </AppText>
        <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.detail}>
          {skillName}
        </AppText>
        {kind !== '' && (
          <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.detail}>
            {`(${kind})`}
          </AppText>
        )}
        <View style={styles.figures}>
          {figures.map((line) => (
            <AppText key={line} type={TextType.SNORMAL} numberOfLines={2} style={styles.name}>
              {line}
            </AppText>
          ))}
          <CompletionBar percentage={completion} />
          <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.name}>
            {`${texts.passPercentage}${module.passPercentage ?? 0}%`}
          </AppText>
        </View>
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;
const PICTURE_WIDTH = 158;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, flexDirection: 'row', minHeight: 216 },
  frame: {
    width: PICTURE_WIDTH,
    maxWidth: '40%',
    alignSelf: 'stretch',
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderBottomStartRadius: CARD_RADIUS,
  },
  picture: { width: PICTURE_WIDTH, height: '100%' },
  texts: { flex: 1, gap: 2, padding: 12 },
  name: { color: Theme.TEXTCOLOR },
  detail: { color: Theme.TEXTCOLORTWO },
  figures: { gap: 6, marginTop: 'auto' },
});
