import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { LiveClassHelper } from '../../../live/LiveClassHelper';
import { isClassOfSession } from '../../../live/runningClasses';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import { AppText, TextType } from '../../../ui/AppText';
import { AppView } from '../../../ui/AppView';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useNow } from '../../../ui/useNow';
import { useScreenInFront } from '../../../ui/useScreenInFront';
import { useToday } from '../../../ui/useToday';
import { DashboardModuleCard, dashboardPicture } from './DashboardModuleCard';
import { ExploreDescription } from './ExploreDescription';
import { liveStatus } from './liveStatus';
import { ModuleCard } from './ModuleCard';
import { ModuleDescription } from './ModuleDescription';
import { Dot, Facts, ModuleKind } from './ModuleFacts';
import { ModulePicture } from './ModulePicture';
import { type ModuleRowProps, presentationOf } from './ModuleRowProps';
import { ModuleTags } from './ModuleTags';
import { OptionsButton } from './OptionsButton';
import { rowStyles } from './rowStyles';
import { CompactStatus } from './StatusLine';

interface LiveModuleItemProps extends ModuleRowProps {
  /** Whether the list shows this class as the one to join now. */
  isLiveNow?: boolean;
}

const poster = { uri: Module.PosterImages.LIVE_MODULE };

/** Whether the session that is running belongs to this class. */
function isCurrentClass(module: LearnerModule): boolean {
  const [session] = LiveClassHelper.getAllActiveSessions();
  return session !== undefined && isClassOfSession(module, session);
}

const LiveNowLine = () => {
  const { SUCCESS } = CurrentTheme.Theme;
  return (
    <View style={rowStyles.line}>
      <Dot color={SUCCESS} />
      <AppText type={TextType.SBOLD} style={{ color: SUCCESS }}>
        {CurrentLanguage.Language.drawer.liveNowTitle}
      </AppText>
      <Dot color={SUCCESS} />
    </View>
  );
};

function LiveStatusLine({ module, isCurrent }: { module: LearnerModule; isCurrent: boolean }) {
  // The class may begin or end while the list is open.
  useNow(() => liveStatus(module, isCurrent).title);
  const { title, color, date } = liveStatus(module, isCurrent);
  if (!title || AppHelper.getAppUser().isSPOCClient()) return null;
  return (
    <View style={[rowStyles.line, rowStyles.status]}>
      <Dot color={color} />
      <AppText type={TextType.STATEBOLD} style={{ color }}>
        {title}
      </AppText>
      {!module.isLiveNow && date !== '' && (
        <>
          <Dot color={color} />
          <AppText type={TextType.STATEBOLD} style={rowStyles.text}>
            {date}
          </AppText>
        </>
      )}
    </View>
  );
}

function AttendedPeople({ count }: { count: number }) {
  if (AppHelper.getAppUser().isSPOCClient()) return null;
  const { personAttended, peopleAttended } = CurrentLanguage.Language.liveClass;
  return (
    <View style={rowStyles.line}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.completedPeopleSVG}
        size={10}
        tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
      />
      <AppText type={TextType.XSMEDIUM} style={rowStyles.text}>
        {`${count} ${count === 1 ? personAttended : peopleAttended}`}
      </AppText>
    </View>
  );
}

const InProgressBanner = () => (
  <AppView animate animation="flash" duration={2500} easing="ease-in-out" style={styles.banner}>
    <AppText uppercase type={TextType.BOLD} style={styles.bannerText}>
      {fillTerms(CurrentLanguage.Language.liveClass.liveModuleInProgress)}
    </AppText>
  </AppView>
);

/** One live class in a list, with its status. */
export function LiveModuleItem(props: LiveModuleItemProps) {
  useToday();
  // Re-renders the row when the learner comes back to the screen: the class may have begun or ended.
  useScreenInFront();
  const { moduleData: module, onPress, showUnEnrollButton } = props;
  const isCurrent = isCurrentClass(module);
  const url = SimpleFileHelper.getThumbnailUrl(module.moduleImageUrl);
  const disabled = module.isNotAllowedToOpenModule();
  const presentation = props.fromExplore ? 'explore' : presentationOf(props);
  const isToJoin = isCurrent && props.isLiveNow;

  if (presentation === 'dashboard' && !isToJoin) {
    const { title, date } = liveStatus(module, false);
    const isDateShown = title !== '' && !AppHelper.getAppUser().isSPOCClient();
    return (
      <DashboardModuleCard
        name={module.name}
        picture={<ModulePicture url={url} poster={poster} style={dashboardPicture} />}
        onPress={onPress}
        disabled={disabled}
      >
        {isCurrent ? <LiveNowLine /> : isDateShown && <CompactStatus text={date} />}
      </DashboardModuleCard>
    );
  }

  const { terms, common } = CurrentLanguage.Language;
  const card = {
    name: module.name,
    picture: <ModulePicture url={url} poster={poster} style={rowStyles.picture} />,
    onPress,
    disabled,
  };
  if (isToJoin) {
    return (
      <ModuleCard {...card}>
        <LiveNowLine />
      </ModuleCard>
    );
  }
  const controls = [
    showUnEnrollButton && <OptionsButton key="options" module={module} onPress={props.onClickContextMenu} />,
  ];
  const tags = <ModuleTags module={module} areSkillsCounted={false} compulsoryText={common.compulsoryText} />;
  const kind = (
    <ModuleKind logoUrl={module.moduleTypeImageUrl} name={terms.liveModule} textType={TextType.XSMEDIUM} />
  );

  switch (presentation) {
    case 'explore':
      return (
        <ModuleCard {...card} footer={<Facts>{kind}</Facts>}>
          <ExploreDescription text={module.description} />
        </ModuleCard>
      );
    case 'todo':
      return (
        <ModuleCard
          {...card}
          controls={controls}
          footer={<LiveStatusLine module={module} isCurrent={isCurrent} />}
        >
          {tags}
        </ModuleCard>
      );
    case 'completed':
      return (
        <ModuleCard
          {...card}
          controls={controls}
          footer={<LiveStatusLine module={module} isCurrent={false} />}
        >
          {tags}
          {kind}
        </ModuleCard>
      );
    default:
      return (
        <ModuleCard
          {...card}
          controls={controls}
          footer={
            <>
              <Facts>
                {kind}
                {!props.hideModuleInfo && <AttendedPeople count={module.completedLearnersCount} />}
              </Facts>
              <LiveStatusLine module={module} isCurrent={isCurrent} />
              {isCurrent && <InProgressBanner />}
            </>
          }
        >
          <ModuleDescription text={module.description} />
        </ModuleCard>
      );
  }
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  banner: { alignItems: 'center', paddingVertical: 8, backgroundColor: Theme.SUCCESS },
  bannerText: { color: Theme.WHITE },
});
