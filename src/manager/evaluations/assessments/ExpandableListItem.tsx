import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { readableOn } from '../../../core/theme/readableOn';
import { AnimatedView } from '../../../ui/AnimatedView';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { Touchable } from '../../../ui/Touchable';
import { hasLargeTexts, linesFor } from '../../../ui/textScale';
import { AssessmentFeedbackHelper, type FeedbackRow } from '../AssessmentFeedbackHelper';

/** An assessment, a learner or a question, with its details. */
export interface FeedbackItem {
  title: string;
  rows: FeedbackRow[];
  assessmentId?: number;
  questionId?: number;
  userId?: number;
  userName?: string;
  profilePic?: string;
  status?: number;
  shouldHideFooterButton?: boolean;
}

export interface ItemLook {
  /** Title of the buttons on the card and on its lines. Without it, there are none. */
  footerButtonTitle?: string;
  footerButtonOnPress?: (item: FeedbackItem) => void;
  shouldDisplayIndexInTitle?: boolean;
  /** True for long labels with short values. */
  swapColumnWidth?: boolean;
}

interface ExpandableListItemProps extends ItemLook {
  item: FeedbackItem;
  index: number;
  isExpanded: boolean;
  onToggle: () => void;
}

/** Some states have no tag. */
function tagOf(status = 0) {
  const details = AssessmentFeedbackHelper.getAssessmentStatusDetails(status);
  return typeof details === 'string' ? null : details;
}

function StatusTag({ status }: { status: number }) {
  const details = tagOf(status);
  if (!details) return null;
  const { value, bgColor, textColor } = details;
  return (
    <View style={[styles.tag, { backgroundColor: bgColor }]}>
      <AppText type={TextType.XSSEMIBOLD} numberOfLines={1} style={{ color: readableOn(bgColor, textColor) }}>
        {value}
      </AppText>
    </View>
  );
}

function textOf({ key, value }: FeedbackRow) {
  if (key !== 'status') return value;
  const details = AssessmentFeedbackHelper.getAssessmentStatusDetails(Number(value));
  return typeof details === 'string' ? details : details.value;
}

function Action({ title, of, onPress }: { title: string; of: string; onPress: () => void }) {
  return (
    <Touchable
      accessibilityLabel={[title, of].filter(Boolean).join(': ')}
      onPress={onPress}
      style={styles.action}
    >
      <AppText type={TextType.SSEMIBOLD} style={styles.actionText}>
        {title}
      </AppText>
    </Touchable>
  );
}

export function ExpandableListItem(props: ExpandableListItemProps) {
  const { item, index, isExpanded, onToggle, footerButtonTitle, footerButtonOnPress, swapColumnWidth } =
    props;
  const { title, userName, profilePic, status } = item;
  const { Theme } = CurrentTheme;
  const number = props.shouldDisplayIndexInTitle ? `${String(index + 1).padStart(2, '0')}. ` : '';
  const label = swapColumnWidth ? styles.wideLabel : styles.label;
  const value = swapColumnWidth ? styles.narrowValue : styles.value;
  return (
    <View style={[styles.card, { borderColor: isExpanded ? Theme.PRIMARYCOLOR : Theme.TAB_BAR_BORDER }]}>
      <Touchable
        accessibilityLabel={[title, tagOf(status)?.value].filter(Boolean).join(', ')}
        aria-expanded={isExpanded}
        onPress={onToggle}
        testID={`feedback-card-${index}`}
        style={styles.header}
      >
        {userName ? (
          <UserProfileImage name={userName} profileImage={profilePic} size={35} textType={TextType.SBOLD} />
        ) : null}
        <AppText type={TextType.SEMIBOLD} numberOfLines={isExpanded ? 0 : linesFor(1)} style={styles.title}>
          {`${number}${title}`}
        </AppText>
        {status ? <StatusTag status={status} /> : null}
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.expandMoreArrow}
          size={20}
          tintColor={Theme.TEXTCOLORTHREE}
          pictureStyles={isExpanded && styles.turned}
        />
      </Touchable>
      {isExpanded && (
        <AnimatedView animation="fadeIn" duration={250} style={styles.body}>
          {item.rows.map((row) => (
            <View key={`${row.key}/${row.label}`} style={styles.row}>
              <AppText type={TextType.SNORMAL} numberOfLines={2} style={label}>
                {row.label}
              </AppText>
              <View style={value}>
                {row.buttonName && footerButtonTitle ? (
                  <Action
                    title={footerButtonTitle}
                    of={row.label}
                    onPress={() => footerButtonOnPress?.({ ...item, questionId: row.questionId })}
                  />
                ) : (
                  <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.valueText}>
                    {textOf(row)}
                  </AppText>
                )}
              </View>
            </View>
          ))}
        </AnimatedView>
      )}
      {footerButtonTitle && !item.shouldHideFooterButton ? (
        <View style={styles.footer}>
          <Action title={footerButtonTitle} of={title} onPress={() => footerButtonOnPress?.(item)} />
        </View>
      ) : null}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    marginVertical: 6,
    marginHorizontal: 16,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
  },
  header: {
    flexDirection: 'row',
    // With large text, the tag would leave no room for the name beside it.
    flexWrap: hasLargeTexts() ? 'wrap' : 'nowrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 10,
    minHeight: 56,
    padding: 12,
  },
  title: { flex: 1, minWidth: hasLargeTexts() ? '60%' : 0, color: Theme.TEXTCOLOR },
  tag: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 10 },
  turned: { transform: [{ rotate: '180deg' }] },
  body: { gap: 8, paddingHorizontal: 12, paddingBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 3, color: Theme.TEXTCOLORTWO },
  value: { flex: 4 },
  wideLabel: { flex: 3, color: Theme.TEXTCOLORTWO },
  narrowValue: { flex: 1.2, alignItems: 'flex-end' },
  valueText: { color: Theme.TEXTCOLOR },
  footer: { alignItems: 'flex-end', paddingHorizontal: 12, borderTopWidth: 1, borderColor: Theme.SILVER },
  action: { minHeight: 40, justifyContent: 'center' },
  actionText: { color: Theme.PRIMARYCOLOR },
});
