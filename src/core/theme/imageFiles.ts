import announcement from '../../../assets/images/announcement.png';
import appCrash from '../../../assets/images/appCrash.png';
import arrowDownBold from '../../../assets/images/arrowDownBold.png';
import artifact from '../../../assets/images/artifact.png';
import audioBackground from '../../../assets/images/audioBackground.jpg';
import avatarSelection from '../../../assets/images/avatarSelection.png';
import checkIndeterminate from '../../../assets/images/checkIndeterminate.png';
import checks from '../../../assets/images/checks.png';
import chevronRight from '../../../assets/images/chevronRight.png';
import clockTimer from '../../../assets/images/clockTimer.png';
import creatorEconomy from '../../../assets/images/creatorEconomy.jpg';
import doubleTick from '../../../assets/images/doubleTick.png';
import emptyExploreView from '../../../assets/images/emptyExploreView.png';
import emptyView from '../../../assets/images/emptyView.png';
import FutheisFoundationLogo from '../../../assets/images/FutheisFoundationLogo.png';
import FutheisGaskelBuzzLogo from '../../../assets/images/FutheisGaskelBuzzLogo.png';
import FutheisLogo from '../../../assets/images/FutheisLogo.png';
import FutheisLogoDescriptive from '../../../assets/images/FutheisLogoDescriptive.png';
import globetranslate from '../../../assets/images/globetranslate.png';
import googleLogo from '../../../assets/images/googleLogo.png';
import hafirtLogo from '../../../assets/images/hafirtLogo.png';
import JIWOUNAcademyLogo from '../../../assets/images/JIWOUNAcademyLogo.png';
import journeyPlaceholderImage from '../../../assets/images/journeyPlaceholderImage.png';
import LoginBackground from '../../../assets/images/LoginBackground.jpg';
import LoginLogo from '../../../assets/images/LoginLogo.png';
import LoginSplashAnimated from '../../../assets/images/LoginSplashAnimated.jpg';
import leaderboardTopUserBackgroundColor from '../../../assets/images/leaderboardTopUserBackgroundColor.png';
import loaderIcons from '../../../assets/images/loaderIcons.png';
import lock from '../../../assets/images/lock.png';
import login from '../../../assets/images/login.png';
import medalRibbonStar from '../../../assets/images/medalRibbonStar.png';
import moreFeatures from '../../../assets/images/moreFeatures.png';
import NeitasBrokingLogo from '../../../assets/images/NeitasBrokingLogo.png';
import pictureFrame from '../../../assets/images/pictureFrame.png';
import placeholderImage from '../../../assets/images/placeholderImage.jpg';
import proficiencyBackground from '../../../assets/images/proficiencyBackground.jpg';
import profileImageThumbnail from '../../../assets/images/profileImageThumbnail.png';
import quizImageZoomIcon from '../../../assets/images/quizImageZoomIcon.png';
import radioSelected from '../../../assets/images/radioSelected.png';
import radioUnSelected from '../../../assets/images/radioUnSelected.png';
import rocket from '../../../assets/images/rocket.png';
import roleScore from '../../../assets/images/roleScore.jpg';
import roleSelection from '../../../assets/images/roleSelection.png';
import roleTileBg from '../../../assets/images/roleTileBg.jpg';
import SkuskinLogo from '../../../assets/images/SkuskinLogo.png';
import searchImage from '../../../assets/images/searchImage.png';
import securityIcon from '../../../assets/images/securityIcon.png';
import shield from '../../../assets/images/shield.png';
import simpleClose from '../../../assets/images/simpleClose.png';
import skillAssessmentBg from '../../../assets/images/skillAssessmentBg.jpg';
import skillSelection from '../../../assets/images/skillSelection.png';
import TaikethLogo from '../../../assets/images/TaikethLogo.png';
import targetAchievedIcon from '../../../assets/images/targetAchievedIcon.png';
import targetIcon from '../../../assets/images/targetIcon.png';
import tick from '../../../assets/images/tick.png';
import topHeader from '../../../assets/images/topHeader.png';
import typing from '../../../assets/images/typing.png';
import unskilledIcon from '../../../assets/images/unskilledIcon.png';
import versionAlertInfo from '../../../assets/images/versionAlertInfo.png';
import warningImage from '../../../assets/images/warningImage.png';
import ZaifixDrevunLogo from '../../../assets/images/ZaifixDrevunLogo.png';

/** The pictures that ship with the app, by their key in `ImageAssets`. */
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
  googleLogo,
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
