import { Fragment, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { getRoleScore } from './requests';

function Explanation() {
  const { mySkills } = CurrentLanguage.Language;
  const lines = [
    [mySkills.roleReadinessQuestion, mySkills.roleReadinessAnswer],
    [mySkills.skillReadinessQuestion, mySkills.skillReadinessAnswer],
  ];
  return lines.map(([question, answer], index) => (
    <Fragment key={question}>
      {index > 0 && '\n\n'}
      <AppText type={TextType.XSSEMIBOLD} style={styles.white}>
        {question}
      </AppText>
      {'\n'}
      {answer}
    </Fragment>
  ));
}

/** How well the learner's skills fit their role. Hidden for learners without a role. */
export function MySkillRoleScore() {
  const [isTipVisible, setTipVisible] = useState(false);
  const load = useLoad({
    key: ['mySkills', 'roleScore'],
    load: getRoleScore,
    isEmpty: ({ designation }) => !designation,
  });
  useRefreshEvents(['refreshSkillList'], load.refresh);
  useHiddenRetry(load);
  const { designation } = load.data ?? {};
  const roleReadinessPercentage = load.data?.roleReadinessPercentage ?? 0;
  const { mySkills, common } = CurrentLanguage.Language;
  const { BLACK, CHATSHADOW, WHITE } = CurrentTheme.Theme;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => (
        <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={1} />
      )}
      showEmptyData={() => null}
      showOfflineNotAvailableMessage={() => null}
      showData={() => (
        <View style={styles.card}>
          <CachedImage source={ImageAssets.roleScore} style={styles.ground} />
          <View style={styles.texts}>
            <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.white}>
              {designation}
            </AppText>
            <AppText type={TextType.XSSEMIBOLD} style={styles.sentence}>
              {fillTerms(mySkills.roleReadinessScore, { roleScore: roleReadinessPercentage })}
            </AppText>
          </View>
          <View style={styles.disc}>
            <ProgressCircle
              showsText
              animated={false}
              size={60}
              thickness={8}
              strokeCap="round"
              color="#5D38DF"
              unfilledColor={CHATSHADOW}
              progress={roleReadinessPercentage / 100}
              formatText={(percentage) => (
                <AppText type={TextType.SBOLD} style={styles.percentage}>
                  {percentage}
                </AppText>
              )}
            />
          </View>
          <View style={styles.help}>
            <Tooltip
              isVisible={isTipVisible}
              text={<Explanation />}
              textType={TextType.XSMEDIUM}
              color={BLACK}
              onClose={() => setTipVisible(false)}
            >
              <AppImage
                fontIcon
                source={ImageAssets.information}
                size={20}
                tintColor={WHITE}
                accessibilityLabel={common.infoText}
                touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
                onPress={() => setTipVisible(true)}
              />
            </Tooltip>
          </View>
        </View>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    minHeight: 96,
    marginHorizontal: 16,
    marginVertical: 8,
    paddingStart: 16,
    paddingEnd: 32,
    paddingVertical: 12,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  ground: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  texts: { flexShrink: 1, gap: 4 },
  sentence: { color: ColorHelper(Theme.WHITE).alpha(0.6).css() },
  disc: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: Theme.WHITE,
  },
  percentage: { color: Theme.COREGREY1 },
  help: { position: 'absolute', top: 6, end: 6 },
  white: { color: Theme.WHITE },
});
