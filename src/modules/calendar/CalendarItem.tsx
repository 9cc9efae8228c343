import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Module } from '../../models/module/Module';
import { navigateToModuleDetailsView } from '../../shell/navigation/NavigationHelper';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';
import { linesFor, textScale } from '../../ui/textScale';
import type { CalendarEntry } from './CalendarEntry';
import { getTimeText } from './timeText';

const MAX_NAME_LENGTH = 20;

interface CalendarItemProps {
  module: CalendarEntry;
  navigation: Navigation;
  /** Names the person, because entries of several people are listed together. */
  showUserFullName?: boolean;
}

const getUserFullName = ({ userFullName }: CalendarEntry) =>
  userFullName && userFullName.length > MAX_NAME_LENGTH
    ? `${userFullName.slice(0, MAX_NAME_LENGTH)}...`
    : (userFullName ?? '');

function navigateToModuleDetails(entry: CalendarEntry, navigation: Navigation) {
  const { moduleName = '', moduleDescription = '', moduleDate, isUpcomingModule } = entry;
  const module = new Module({
    ...entry,
    name: moduleName,
    description: moduleDescription,
    moduleDueDate: moduleDate.toISOString(),
    ...(isUpcomingModule ? { batchInfo: null } : { isEnrolledInSkill: true, isEnrolledAlready: true }),
  } as any);
  const isFromNotification = entry.moduleType === Module.ModuleTypes.CLASSROOM;
  navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation, isFromNotification });
}

export const CalendarItem = memo(function CalendarItem(props: CalendarItemProps) {
  const { module, navigation, showUserFullName } = props;
  const { isUpcomingModule, isTrainingWorkflow, isDripJourneyElement, skillName } = module;
  const { WARNING, SUCCESS } = CurrentTheme.Theme;
  const userName = showUserFullName ? getUserFullName(module) : '';
  const type = isTrainingWorkflow ? '' : Module.getModuleTypeText(module as any);
  return (
    <Touchable
      disabled={isTrainingWorkflow || isDripJourneyElement}
      onPress={() => navigateToModuleDetails(module, navigation)}
      style={styles.row}
    >
      {!isTrainingWorkflow && (
        <AppText type={TextType.XSSEMIBOLD} numberOfLines={3} lineHeight={18} style={styles.time}>
          {getTimeText(module)}
        </AppText>
      )}
      <View
        style={[
          styles.status,
          { backgroundColor: isUpcomingModule || isTrainingWorkflow ? WARNING : SUCCESS },
        ]}
      />
      <View style={styles.details}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={linesFor(1)}>
          {module.batchInfo?.batchName || module.moduleName}
        </AppText>
        {skillName ? (
          <AppTag
            text={skillName}
            textType={TextType.XSNORMAL}
            textStyle={styles.skillText}
            ctrStyle={styles.skill}
          />
        ) : null}
        {(type !== '' || userName !== '' || isUpcomingModule) && (
          <View style={styles.line}>
            <AppText type={TextType.XSNORMAL} style={styles.type}>
              {[type, userName].filter(Boolean).join('\n')}
            </AppText>
            {isUpcomingModule && (
              <AppText type={TextType.SSEMIBOLD} style={{ color: SUCCESS }}>
                {CurrentLanguage.Language.calendar.enrollText}
              </AppText>
            )}
          </View>
        )}
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    marginHorizontal: 16,
    marginBottom: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  time: { width: 78 * Math.min(textScale(), 1.5), color: Theme.TEXTCOLORTWO },
  status: { width: 3, borderRadius: 2, marginEnd: 12 },
  details: { flex: 1, gap: 6 },
  skill: {
    maxWidth: '100%',
    paddingVertical: 2,
    borderWidth: 1,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.TRANSPARENT,
  },
  skillText: { color: Theme.TEXTCOLORTWO },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  type: { flex: 1, color: Theme.TEXTCOLORTWO },
});
