/*
 * Supplies the Polish text of the licence agreement as static data, built from paragraphs that are
 * themselves lists of text pieces. It follows the Dutch text entry by entry: the empty first
 * entry, the title, the dispute notice, articles 1 to 40 and the unnumbered paragraphs between
 * them stand in the same order. Links also fall in the same paragraphs and the same sequence, with
 * privacy before conduct in the acceptance paragraph. Article 40 makes the version in the language
 * the user accepted the binding one, so a change of meaning has to be made in each translation,
 * not in one alone.
 */
import { links, type Wording } from '../../wording';

/**
 * Article 1 defines „Oprogramowanie”, „Urządzenie” and „Treści”, and later articles depend on the
 * capital letter: article 25 lets the lower-case „oprogramowanie” running on the device pass to a
 * new owner, while the licence for this app cannot. Some terms are stated twice and must move
 * together. The opening notice summarises article 37 (joint solution first, court second), and
 * article 37 adds the 60-day period. Article 39 limits 19 and 20 to what the law allows, so
 * renumbering those means editing 39 too. The survival line uses ranges: „17–21” covers 17, 18,
 * 19, 20 and 21, so an article inserted inside it widens the range.
 */
export const pl: Wording = [
  [],
  ['UMOWA LICENCYJNA UŻYTKOWNIKA KOŃCOWEGO'],
  [
    'INFORMACJA O ROZSTRZYGANIU SPORÓW. Niniejsza umowa zostaje zawarta między Tobą a spółką wskazaną jako producent na Twoim urządzeniu i jego opakowaniu („my”, „nas”, „nasz”). Jeśli się nie zgodzimy, stosuje się punkt 37: najpierw wspólnie szukamy rozwiązania, a dopiero potem może rozstrzygnąć sąd. Przeczytaj uważnie ten punkt, zanim zaakceptujesz umowę.',
  ],
  [
    '1. PRZEDMIOT UMOWY. Umowa obejmuje tę aplikację, oprogramowanie działające na Twoim urządzeniu pamięci masowej, łączące je usługi online oraz wszystkie dostarczane przez nas aktualizacje i instrukcje. Łącznie nazywamy je „Oprogramowaniem”. „Urządzenie” to nasze urządzenie pamięci masowej, którego używasz z Oprogramowaniem. „Treści” to zdjęcia, filmy, dokumenty i inne pliki, które Ty lub zaproszone przez Ciebie osoby przechowujecie na Urządzeniu lub przesyłacie przez Oprogramowanie. Oprogramowanie jest licencjonowane, a nie sprzedawane. Samo Urządzenie jest objęte odrębną ograniczoną gwarancją.',
  ],
  [
    'DOTYKAJĄC „ZGADZAM SIĘ” ALBO INSTALUJĄC OPROGRAMOWANIE LUB KORZYSTAJĄC Z NIEGO, AKCEPTUJESZ UMOWĘ. POTWIERDZASZ TEŻ, ŻE ZNASZ NASZE OŚWIADCZENIE O OCHRONIE PRYWATNOŚCI DOSTĘPNE POD ADRESEM ',
    links.privacyInCapitals,
    ' I BĘDZIESZ PRZESTRZEGAĆ NASZYCH ZASAD DOZWOLONEGO UŻYTKOWANIA DOSTĘPNYCH POD ADRESEM ',
    links.conductInCapitals,
    '.',
  ],
  [
    'JEŚLI NIE AKCEPTUJESZ UMOWY, NIE INSTALUJ ANI NIE UŻYWAJ OPROGRAMOWANIA. MOŻESZ WTEDY ZWRÓCIĆ URZĄDZENIE W MIEJSCU ZAKUPU, ZGODNIE Z WARUNKAMI ZWROTÓW SPRZEDAWCY I PRAWEM WŁAŚCIWYM DLA ZAKUPU.',
  ],
  [
    'Możesz zaakceptować umowę tylko wtedy, gdy Twój wiek pozwala w miejscu zamieszkania zawierać wiążące umowy. W przeciwnym razie musi ją przeczytać i zaakceptować za Ciebie rodzic lub opiekun. Jeśli używasz Oprogramowania dla firmy lub innej organizacji, akceptujesz umowę w jej imieniu i potwierdzasz swoje umocowanie; „Ty” oznacza wtedy także tę organizację.',
  ],
  [
    '2. TWOJA LICENCJA. Dopóki przestrzegasz umowy, możesz instalować Oprogramowanie i używać go na telefonach, tabletach i komputerach, które posiadasz lub kontrolujesz, oraz na swoim Urządzeniu, aby przechowywać, wyświetlać, udostępniać i chronić Treści. Zezwolenie to jest osobiste, nieodpłatne i niewyłączne, a cofnąć je można tylko zgodnie z punktem 23. Możesz sporządzić jedną kopię zapasową instalowanego Oprogramowania. Zachowujemy wszelkie prawa, których umowa wyraźnie Ci nie przyznaje.',
  ],
  [
    '3. PRYWATNOŚĆ. Do działania Oprogramowanie potrzebuje pewnych informacji o Tobie, Twoim Urządzeniu i sposobie korzystania z niego. Nasze oświadczenie o ochronie prywatności wyjaśnia, co zbieramy, po co, jak długo to przechowujemy i jaki masz wybór. Przeczytasz je pod adresem ',
    links.privacy,
    '. Twoje Treści pozostają na Twoim Urządzeniu. Nie przeglądamy ich, chyba że o to poprosisz, na przykład zwracając się o pomoc, lub gdy wymaga tego prawo.',
  ],
  [
    '4. DOZWOLONE UŻYTKOWANIE. Odpowiadasz za to, co Ty i zaproszone przez Ciebie osoby robicie z Oprogramowaniem. Zobowiązujesz się przestrzegać naszych zasad dozwolonego użytkowania, które są częścią umowy i są dostępne pod adresem ',
    links.conduct,
    '. W szczególności nie używaj Oprogramowania do łamania prawa, krzywdzenia lub nękania innych, rozpowszechniania złośliwych programów ani przechowywania lub udostępniania materiałów, do których nie masz praw.',
  ],
  [
    '5. AKTUALIZACJE. Możemy dostarczać aktualizacje, które naprawiają błędy, usuwają luki w zabezpieczeniach albo dodają, zmieniają lub usuwają funkcje. Dla bezpieczeństwa Urządzenia Oprogramowanie może wyszukiwać i instalować aktualizacje bez każdorazowego pytania; jeśli ustawienia Urządzenia pozwalają wybrać porę, Twój wybór jest respektowany. Niektóre funkcje mogą nie działać do czasu zainstalowania aktualizacji. Aktualizacje są częścią Oprogramowania i podlegają umowie, chyba że mają własne warunki.',
  ],
  [
    '6. BEZPIECZEŃSTWO. Staramy się chronić Oprogramowanie przed atakami, ale żaden produkt podłączony do sieci nie jest wolny od ryzyka. Ty również o to zadbaj: wybierz silne hasło, którego nie używasz nigdzie indziej, zachowaj je w tajemnicy, niezwłocznie instaluj aktualizacje oraz usuwaj osoby i telefony, które nie powinny już mieć dostępu. Powiadom nas od razu, jeśli podejrzewasz, że ktoś użył Twojego konta bez zgody.',
  ],
  [
    'Jeśli znajdziesz lukę w Oprogramowaniu, zgłoś ją nam, zanim powiesz innym, abyśmy mogli chronić wszystkich użytkowników. Napisz na adres ',
    links.securityMailInCapitals,
    ' lub wykonaj kroki opisane pod adresem ',
    links.security,
    '. Nie podejmiemy kroków prawnych wobec nikogo, kto szuka luk w dobrej wierze, nie narusza cudzych danych i daje nam rozsądny czas na reakcję.',
  ],
  [
    '7. TWOJE KONTO. Większość funkcji wymaga konta. Zobowiązujesz się podawać prawdziwe dane, aktualizować je i nie ujawniać hasła. Osoba, która pierwsza skonfiguruje Urządzenie, zostaje jego właścicielem i może zapraszać, zatwierdzać i usuwać innych. Odpowiadasz za wszystko, co dzieje się za pośrednictwem Twojego konta, chyba że nadużycie zostało nam przez Ciebie zgłoszone lub wynika z naszej winy.',
  ],
  [
    '8. TWOJE TREŚCI. Treści należą do Ciebie lub do tego, kto zezwolił Ci na ich używanie. Nie rościmy sobie do nich prawa własności. Zezwalasz nam na przesyłanie, konwertowanie i wyświetlanie Treści tylko w zakresie potrzebnym do działania używanych przez Ciebie funkcji, na przykład do utworzenia miniatury, wysłania pliku na telefon lub otwarcia udostępnionego linku. Zezwolenie wygasa z chwilą usunięcia Treści lub wyłączenia funkcji.',
  ],
  [
    '9. UDOSTĘPNIANIE. Ty decydujesz, kto może widzieć Twoje Treści. Każdy, kto otrzyma link, może go otworzyć i przekazać dalej, dopóki go nie usuniesz. Kto zapisał już kopię, zachowa ją po zakończeniu udostępniania. Zanim udostępnisz zdjęcia innych osób, upewnij się, że się na to zgadzają.',
  ],
  [
    '10. CZYNNOŚCI ZABRONIONE. O ile prawo nie daje Ci uprawnienia, którego umowa nie może odebrać, nie wolno Ci: (a) kopiować, sprzedawać, wynajmować, użyczać ani sublicencjonować Oprogramowania; (b) zmieniać go ani tworzyć utworów zależnych; (c) dezasemblować go, dekompilować ani inaczej próbować uzyskać kodu źródłowego; (d) obchodzić jego zabezpieczeń ani ograniczeń technicznych; (e) usuwać informacji o prawach autorskich lub znakach towarowych; ani (f) używać go do tworzenia konkurencyjnego produktu.',
  ],
  [
    '11. OPROGRAMOWANIE OPEN SOURCE. Niektóre części Oprogramowania są udostępniane przez osoby trzecie na licencjach open source. W razie rozbieżności do tych części stosuje się licencję open source zamiast umowy. Noty oraz informacje o tym, jak uzyskać kod źródłowy, jeśli Ci przysługuje, znajdziesz w ustawieniach aplikacji i dokumentacji Urządzenia.',
  ],
  [
    '12. USŁUGI I APLIKACJE OSÓB TRZECICH. Oprogramowanie może współpracować z usługami, aplikacjami i urządzeniami, których nie tworzymy, jak chmura, z której importujesz pliki, lub telewizor, na którym odtwarzasz film. Odpowiadają za nie ich producenci, a korzystanie z nich podlega ich warunkom i zasadom prywatności. Mogą się one zmienić lub przestać działać, a wraz z nimi zależne od nich funkcje.',
  ],
  [
    '13. PRZECHOWUJ DRUGĄ KOPIĘ. Każde urządzenie pamięci masowej może ulec awarii, zaginąć lub zostać uszkodzone. Urządzenie z jedyną kopią Treści nie jest kopią zapasową. Przechowuj w innym miejscu co najmniej jeszcze jedną kopię wszystkiego, co ważne. Przed zresetowaniem, naprawą, zwrotem lub oddaniem Urządzenia skopiuj Treści, które chcesz zachować, a potem wymaż Urządzenie.',
  ],
  [
    '14. DOSTĘP ZDALNY. Aby Urządzenie było dostępne poza domem, Oprogramowanie może przesyłać dane przez nasze serwery lub otwierać połączenie przez Twój router. Dostęp zdalny zależy od Twojego łącza, ustawień sieci i usług, których nie kontrolujemy. Czasem może być powolny lub niemożliwy.',
  ],
  [
    '15. ZMIANY USŁUG ONLINE. Możemy zmieniać, ograniczać lub kończyć usługi online lub ich części, na przykład z powodu zmian technologii lub prawa, aby zapobiec nadużyciom albo dlatego, że zakończyło się wsparcie Urządzenia. Jeśli zmiana pozbawi Urządzenie jednej z głównych funkcji, w miarę możliwości uprzedzimy Cię odpowiednio wcześnie, aby dać Ci czas na zabezpieczenie Treści. Treści pozostają na Urządzeniu i są dostępne w sieci domowej, dopóki pozwalają na to Urządzenie i jego oprogramowanie.',
  ],
  [
    '16. KOSZTY. Oprogramowanie jest bezpłatne, chyba że przed złożeniem zamówienia wyraźnie wskażemy inaczej. Dostawca internetu lub operator komórkowy może pobierać opłaty za dane wysyłane i odbierane przez Oprogramowanie. W ustawieniach aplikacji możesz ograniczyć tworzenie kopii do Wi-Fi.',
  ],
  [
    '17. WŁASNOŚĆ. Oprogramowanie, jego wygląd oraz nasze nazwy, logo i znaki towarowe należą do nas lub naszych licencjodawców i są chronione prawem. Umowa nie daje Ci prawa do używania naszych nazw, logo ani znaków towarowych.',
  ],
  [
    '18. TWOJE POMYSŁY. Chętnie poznamy Twoje zdanie. Przesłaną sugestię możemy wykorzystać swobodnie, nieodpłatnie i bez obowiązku zachowania poufności. Nie przesyłaj pomysłów, które chcesz zachować dla siebie.',
  ],
  ['Punkty 10, 17–21, 24 i 36–40 obowiązują także po rozwiązaniu umowy.'],
  ['19. CZEGO NIE ZAPEWNIAMY'],
  [
    'a. OPROGRAMOWANIE JEST DOSTARCZANE „W STANIE, W JAKIM JEST” I „W MIARĘ DOSTĘPNOŚCI”. POZA TYM, CO UMOWA WYRAŹNIE ZAPEWNIA, ANI MY, ANI NASI DOSTAWCY NIE UDZIELAMY ŻADNYCH GWARANCJI, WYRAŹNYCH, DOROZUMIANYCH ANI USTAWOWYCH.',
  ],
  [
    'b. W SZCZEGÓLNOŚCI NIE UDZIELAMY DOROZUMIANEJ GWARANCJI PRZYDATNOŚCI HANDLOWEJ, ZADOWALAJĄCEJ JAKOŚCI, PRZYDATNOŚCI DO OKREŚLONEGO CELU, TYTUŁU PRAWNEGO ANI NIENARUSZANIA PRAW.',
  ],
  [
    'c. NIE ZAPEWNIAMY, ŻE OPROGRAMOWANIE BĘDZIE ZAWSZE DOSTĘPNE I WOLNE OD BŁĘDÓW, ŻE KAŻDY BŁĄD ZOSTANIE NAPRAWIONY ANI ŻE TREŚCI NIGDY NIE ZOSTANĄ UTRACONE LUB USZKODZONE.',
  ],
  [
    'd. ŻADNE USTNE ANI PISEMNE OŚWIADCZENIE NASZE, NASZYCH PRACOWNIKÓW LUB SPRZEDAWCÓW NIE STANOWI GWARANCJI, CHYBA ŻE WYRAŹNIE POTWIERDZIMY JĄ NA PIŚMIE.',
  ],
  [
    'e. Wyłączenia te nie naruszają ograniczonej gwarancji na Urządzenie ani ustawowych uprawnień przysługujących Ci jako kupującemu.',
  ],
  ['20. GRANICE NASZEJ ODPOWIEDZIALNOŚCI'],
  [
    'a. ANI MY, ANI NASI DOSTAWCY NIE ODPOWIADAMY ZA SZKODY POŚREDNIE, UBOCZNE, SZCZEGÓLNE LUB WYNIKOWE, ODSZKODOWANIA KARNE, UTRACONE ZYSKI, UTRACONE MOŻLIWOŚCI HANDLOWE, UTRATĘ LUB USZKODZENIE TREŚCI ANI KOSZTY ICH ODZYSKANIA LUB ZASTĄPIENIA OPROGRAMOWANIA.',
  ],
  [
    'b. WE WSZYSTKICH INNYCH PRZYPADKACH ŁĄCZNA ODPOWIEDZIALNOŚĆ NASZA I NASZYCH DOSTAWCÓW Z TYTUŁU UMOWY NIE PRZEKRACZA CENY ZAPŁACONEJ PRZEZ CIEBIE ZA URZĄDZENIE, Z KTÓRYM UŻYWASZ OPROGRAMOWANIA.',
  ],
  [
    'c. OGRANICZENIA TE OBOWIĄZUJĄ BEZ WZGLĘDU NA PODSTAWĘ PRAWNĄ ROSZCZENIA, W TYM NIEDBALSTWO, NAWET JEŚLI WIEDZIELIŚMY O MOŻLIWOŚCI POWSTANIA SZKODY.',
  ],
  [
    'd. Żadne postanowienie umowy nie ogranicza ani nie wyłącza naszej odpowiedzialności za śmierć lub uszkodzenie ciała wskutek naszego niedbalstwa, za oszustwo, za szkodę wyrządzoną umyślnie lub wskutek rażącego niedbalstwa ani w innych przypadkach, w których prawo nie pozwala jej ograniczyć lub wyłączyć.',
  ],
  [
    '21. ROSZCZENIA OSÓB TRZECICH. Jeśli ktoś wystąpi przeciwko nam z roszczeniem z powodu używania przez Ciebie Oprogramowania niezgodnie z umową lub z powodu Treści przez Ciebie przechowywanych bądź udostępnionych, zobowiązujesz się pokryć wynikłą dla nas szkodę i uzasadnione koszty. Jeśli jesteś konsumentem, dotyczy to tylko naruszeń z Twojej winy. Niezwłocznie powiadomimy Cię o takim roszczeniu i nie zawrzemy ugody na Twój koszt bez zapytania Cię.',
  ],
  [
    '22. CZAS OBOWIĄZYWANIA. Umowa wchodzi w życie z chwilą akceptacji i obowiązuje do rozwiązania zgodnie z punktem 23. Możesz ją w każdej chwili rozwiązać, usuwając Oprogramowanie z telefonów, tabletów i komputerów i przestając używać go na Urządzeniu.',
  ],
  [
    '23. KIEDY MOŻEMY JĄ ROZWIĄZAĆ. Możemy zawiesić Twój dostęp lub rozwiązać umowę, jeśli poważnie lub wielokrotnie ją naruszasz albo jeśli wymaga tego prawo. O ile nie ma pilnego powodu, jak zagrożenie dla innych, najpierw wskażemy naruszenie i damy Ci rozsądny czas na jego usunięcie.',
  ],
  [
    '24. SKUTKI ROZWIĄZANIA. Wraz z umową wygasa zezwolenie na używanie Oprogramowania i musisz usunąć wszystkie jego kopie. Po upływie rozsądnego czasu możemy usunąć Twoje konto. Nie wpływa to na Treści na Urządzeniu; skopiuj je, zanim przestaniesz go używać.',
  ],
  [
    '25. PRZEKAZANIE URZĄDZENIA. Sprzedając lub oddając Urządzenie, możesz przekazać wraz z nim działające na nim oprogramowanie, pod warunkiem że wymażesz swoje Treści, usuniesz Urządzenie z konta, nie zachowasz kopii, a nowy właściciel zaakceptuje umowę. Konta i licencji na tę aplikację nie można przekazać.',
  ],
  [
    '26. EKSPORT. Przepisy różnych państw ograniczają, dokąd można wysyłać Oprogramowanie i kto może go używać. Zobowiązujesz się ich przestrzegać i potwierdzasz, że nie mieszkasz w kraju objętym zakazem dostarczania Oprogramowania ani nie figurujesz na liście osób objętych takim zakazem.',
  ],
  [
    '27. ORGANY PUBLICZNE. Oprogramowanie jest komercyjnym oprogramowaniem komputerowym opracowanym w całości ze środków prywatnych. Organy publiczne otrzymują tylko te prawa, które umowa daje każdemu innemu użytkownikowi.',
  ],
  [
    '28. NIEBEZPIECZNE ZASTOSOWANIA. Oprogramowanie nie jest przeznaczone do sytuacji, w których błąd mógłby spowodować śmierć, obrażenia lub poważne szkody w mieniu bądź środowisku, jak sprzęt medyczny, sterowanie pojazdami lub statkami powietrznymi czy obiekty jądrowe. Nie używaj go tam.',
  ],
  [
    '29. WERSJE WSTĘPNE. Możemy oferować funkcje oznaczone jako testowe, poglądowe lub beta. Mogą one działać nieprawidłowo, zmieniać się lub znikać. Nie używaj ich z Treściami, których innej kopii nie masz.',
  ],
  [
    '30. SKLEPY Z APLIKACJAMI. Jeśli aplikacja została pobrana ze sklepu z aplikacjami, umowa łączy Cię z nami, a nie z operatorem sklepu. Operator nie odpowiada za aplikację i nie ma obowiązku jej utrzymywać ani wspierać. Musisz też przestrzegać regulaminu sklepu. Operator może powoływać się na ten punkt i egzekwować go wobec Ciebie.',
  ],
  [
    '31. PRAWA AUTORSKIE. Szanuj cudzą pracę. Jeśli uważasz, że ktoś narusza Twoje prawa autorskie za pomocą naszych usług online, wyślij nam zgłoszenie wskazujące utwór, miejsce jego udostępnienia i Twoje dane kontaktowe oraz potwierdzające prawdziwość informacji. Możemy blokować dostęp do udostępnionych materiałów i zamykać konta osób wielokrotnie naruszających prawa.',
  ],
  [
    '32. DZIECI. Dzieci mogą używać Oprogramowania tylko za zgodą i pod nadzorem rodzica lub opiekuna, który odpowiada za ich działania. Nie tworzymy świadomie kont dla dzieci poniżej wieku, od którego prawo pozwala im wyrazić zgodę na wykorzystanie własnych danych.',
  ],
  [
    '33. ZMIANY UMOWY. Możemy zmienić umowę, gdy zmieni się Oprogramowanie lub prawo. O istotnej dla Ciebie zmianie powiadomimy w aplikacji lub e-mailem przed jej wejściem w życie i poprosimy o akceptację nowej wersji. Jeśli jej nie zaakceptujesz, możesz przestać używać Oprogramowania zgodnie z punktem 22. Zmiana nigdy nie działa wstecz.',
  ],
  [
    '34. KONTAKT. Możemy wysyłać Ci powiadomienia w aplikacji lub na adres e-mail konta. Skontaktujesz się z nami przez stronę pomocy w aplikacji lub listownie na adres podany na opakowaniu Urządzenia.',
  ],
  [
    '35. PRZENIESIENIE UMOWY. Możemy przenieść umowę na inną spółkę przejmującą Oprogramowanie, o ile nie uszczupli to Twoich praw. Ty możesz ją przenieść tylko zgodnie z punktem 25.',
  ],
  [
    '36. PRAWO WŁAŚCIWE. Umowa podlega prawu państwa, w którym ma siedzibę spółka wskazana na Urządzeniu, z wyłączeniem norm kolizyjnych. Nie stosuje się Konwencji Narodów Zjednoczonych o umowach międzynarodowej sprzedaży towarów. Jeśli jesteś konsumentem, zachowujesz też ochronę bezwzględnie obowiązujących przepisów państwa zamieszkania.',
  ],
  [
    '37. ROZSTRZYGANIE SPORÓW. Jeśli coś pójdzie nie tak, najpierw porozmawiaj z nami: większość problemów nasza pomoc techniczna rozwiązuje szybko. Jeśli w ciągu 60 dni od Twojego pisma nie znajdziemy wspólnie rozwiązania, każda ze stron może zwrócić się do sądu. Jako konsument możesz wnieść pozew do sądu miejsca zamieszkania, a my możemy Cię pozwać tylko tam. Nie narusza to przepisów pozwalających zwrócić się do organu ochrony konsumentów lub mediatora.',
  ],
  [
    '38. CZĘŚCIOWA NIEWAŻNOŚĆ; ZRZECZENIE SIĘ PRAW. Jeśli sąd uzna część umowy za nieważną, reszta nadal obowiązuje. Nieskorzystanie z prawa od razu nie oznacza, że się go zrzekamy.',
  ],
  [
    '39. PRAWA KONSUMENTÓW. Punkty 19 i 20 obowiązują tylko w zakresie dozwolonym przez prawo. W wielu krajach konsumenci mają prawa, których nie można umownie ograniczyć ani wyłączyć, i niniejsza umowa tego nie czyni. Jeśli jesteś konsumentem, zachowujesz wszystkie prawa wynikające z przepisów miejsca zamieszkania.',
  ],
  [
    '40. CAŁOŚĆ POROZUMIENIA. Umowa wraz z zasadami dozwolonego użytkowania stanowi całość porozumienia między Tobą a nami w sprawie Oprogramowania i zastępuje wszystkie wcześniejsze. Jeśli została przetłumaczona, obowiązuje wersja w języku, w którym została przez Ciebie zaakceptowana, chyba że prawo miejsca zamieszkania stanowi inaczej.',
  ],
];
