// The general building blocks in one place. The themed `FooterToolbar` shares its name with the one here and stays out.
export { IconButton } from '../button/IconButton';
export { Icon, RoundIcon } from '../icons/Icon';
export { FamilyTabLoader, ListLoadingFooter } from '../list/ListState';
export { Bar as CustomNavBar, NavTitle as CustomNavBarTitle } from '../page/NavigationBar';
export { Page } from '../page/Page';
export { UserAvatar } from '../pictures/UserAvatar';
export { SwitchToggleWithLabel } from '../settings/choices';
export { BaseText } from '../text/BaseText';
export { LargeLabel, SmallLabel } from '../text/Label';
export { Link } from '../text/Link';
export { FooterToolbar, FooterToolbarButton, FooterToolbarWithButtons, ImagePickerFooter } from './footers';
export { BreadCrumbs, PaginationDots } from './marks';
