import announcement from '../../../assets/images/announcement.svg';
import appCrash from '../../../assets/images/appCrash.svg?inline';
import arrowDownBold from '../../../assets/images/arrowDownBold.svg';
import artifact from '../../../assets/images/artifact.svg';
import audioBackground from '../../../assets/images/audioBackground.svg';
import avatarSelection from '../../../assets/images/avatarSelection.svg';
import checkIndeterminate from '../../../assets/images/checkIndeterminate.svg';
import checks from '../../../assets/images/checks.svg';
import chevronRight from '../../../assets/images/chevronRight.svg';
import clockTimer from '../../../assets/images/clockTimer.svg';
import creatorEconomy from '../../../assets/images/creatorEconomy.svg';
import doubleTick from '../../../assets/images/doubleTick.svg';
import emptyExploreView from '../../../assets/images/emptyExploreView.svg';
import emptyView from '../../../assets/images/emptyView.svg';
import FutheisFoundationLogo from '../../../assets/images/FutheisFoundationLogo.svg';
import FutheisGaskelBuzzLogo from '../../../assets/images/FutheisGaskelBuzzLogo.svg';
import FutheisLogo from '../../../assets/images/FutheisLogo.svg';
import FutheisLogoDescriptive from '../../../assets/images/FutheisLogoDescriptive.svg';
import globetranslate from '../../../assets/images/globetranslate.svg';
import hafirtLogo from '../../../assets/images/hafirtLogo.svg';
import JIWOUNAcademyLogo from '../../../assets/images/JIWOUNAcademyLogo.svg';
import journeyPlaceholderImage from '../../../assets/images/journeyPlaceholderImage.svg';
import LoginBackground from '../../../assets/images/LoginBackground.svg';
import LoginLogo from '../../../assets/images/LoginLogo.svg';
import LoginSplashAnimated from '../../../assets/images/LoginSplashAnimated.svg';
import leaderboardTopUserBackgroundColor from '../../../assets/images/leaderboardTopUserBackgroundColor.svg';
import loaderIcons from '../../../assets/images/loaderIcons.svg';
import lock from '../../../assets/images/lock.svg';
import login from '../../../assets/images/login.svg';
import medalRibbonStar from '../../../assets/images/medalRibbonStar.svg';
import moreFeatures from '../../../assets/images/moreFeatures.svg';
import NeitasBrokingLogo from '../../../assets/images/NeitasBrokingLogo.svg';
import pictureFrame from '../../../assets/images/pictureFrame.svg';
import placeholderImage from '../../../assets/images/placeholderImage.svg';
import proficiencyBackground from '../../../assets/images/proficiencyBackground.svg';
import profileImageThumbnail from '../../../assets/images/profileImageThumbnail.svg';
import quizImageZoomIcon from '../../../assets/images/quizImageZoomIcon.svg';
import radioSelected from '../../../assets/images/radioSelected.svg';
import radioUnSelected from '../../../assets/images/radioUnSelected.svg';
import rocket from '../../../assets/images/rocket.svg';
import roleScore from '../../../assets/images/roleScore.svg';
import roleSelection from '../../../assets/images/roleSelection.svg';
import roleTileBg from '../../../assets/images/roleTileBg.svg';
import SkuskinLogo from '../../../assets/images/SkuskinLogo.svg';
import searchImage from '../../../assets/images/searchImage.svg';
import securityIcon from '../../../assets/images/securityIcon.svg';
import shield from '../../../assets/images/shield.svg';
import simpleClose from '../../../assets/images/simpleClose.svg';
import skillAssessmentBg from '../../../assets/images/skillAssessmentBg.svg';
import skillSelection from '../../../assets/images/skillSelection.svg';
import TaikethLogo from '../../../assets/images/TaikethLogo.svg';
import targetAchievedIcon from '../../../assets/images/targetAchievedIcon.svg';
import targetIcon from '../../../assets/images/targetIcon.svg';
import tick from '../../../assets/images/tick.svg';
import topHeader from '../../../assets/images/topHeader.svg';
import typing from '../../../assets/images/typing.svg';
import unskilledIcon from '../../../assets/images/unskilledIcon.svg';
import versionAlertInfo from '../../../assets/images/versionAlertInfo.svg';
import warningImage from '../../../assets/images/warningImage.svg';
import ZaifixDrevunLogo from '../../../assets/images/ZaifixDrevunLogo.svg';

/** Browsers draw the original pictures, which are sharp at every size. */
export const imageFiles = {
  FutheisFoundationLogo,
  FutheisGaskelBuzzLogo,
  FutheisLogo,
  FutheisLogoDescriptive,
  JIWOUNAcademyLogo,
  LoginBackground,
  LoginLogo,
  LoginSplashAnimated,
  NeitasBrokingLogo,
  SkuskinLogo,
  TaikethLogo,
  ZaifixDrevunLogo,
  announcement,
  appCrash,
  arrowDownBold,
  artifact,
  audioBackground,
  avatarSelection,
  checkIndeterminate,
  checks,
  chevronRight,
  clockTimer,
  creatorEconomy,
  doubleTick,
  emptyExploreView,
  emptyView,
  globetranslate,
  hafirtLogo,
  journeyPlaceholderImage,
  leaderboardTopUserBackgroundColor,
  loaderIcons,
  lock,
  login,
  medalRibbonStar,
  moreFeatures,
  pictureFrame,
  placeholderImage,
  proficiencyBackground,
  profileImageThumbnail,
  quizImageZoomIcon,
  radioSelected,
  radioUnSelected,
  rocket,
  roleScore,
  roleSelection,
  roleTileBg,
  searchImage,
  securityIcon,
  shield,
  simpleClose,
  skillAssessmentBg,
  skillSelection,
  targetAchievedIcon,
  targetIcon,
  tick,
  topHeader,
  typing,
  unskilledIcon,
  versionAlertInfo,
  warningImage,
};
