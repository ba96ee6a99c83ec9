// What every screen and workflow loads at start.
import '@/config/constants';
import '@/store/actions';
import '@/store/selectors';
