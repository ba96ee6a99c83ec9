// Building blocks that know no theme. The themed `FooterToolbar` shares its name with the one here and stays out.
export { Bar as CustomNavBar, NavTitle as CustomNavBarTitle } from '../page/NavigationBar';
export { FooterToolbarWithButtons, ImagePickerFooter } from './footers';
export { BreadCrumbs, PaginationDots } from './marks';
