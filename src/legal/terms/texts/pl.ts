/*
 * Defines the Polish terms for Kestravel as data: a nested array whose outer level is the sequence
 * of paragraphs and whose inner level is the sequence of pieces within one paragraph. Sentences
 * that mention a policy or an address are cut around that mention, with strong wrapping the policy
 * name and a property of links supplying the address. The arbitration address is used three times,
 * once in clause g and twice in clause h, all from the same property, so the three mentions cannot
 * drift apart. The Wording annotation lets the compiler check the shape of the array, but not the
 * text or its cross-references.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Polish inflects the bold names, so they cannot be swapped for one shared string: section 5 has
 * Oświadczeniem after "zgodnie z" and Oświadczenie in its two later mentions. The defined terms
 * Usługi and Spór change endings too and are recognised by their capital letter. References such
 * as 10.k, 10.f and the range 8–10 in section 14 are plain text and must follow any renumbering.
 * Clause m allows opting out of section 10 within 30 days of first acceptance, leaving the rest in
 * force; clause n sends a Spór to court if 10.f cannot be applied to it. Quotation marks inside
 * the strings are the Polish pair „ and ”, which need no escaping.
 */
export const pl: Wording = [
  [center('WARUNKI KORZYSTANIA Z USŁUGI KESTRAVEL')],
  [
    strong(
      'UWAGA: PUNKT 10 ZOBOWIĄZUJE CIĘ DO ROZSTRZYGANIA SPORÓW Z NAMI W INDYWIDUALNYM, WIĄŻĄCYM ARBITRAŻU. OGRANICZA TO, CZEGO MOŻESZ DOCHODZIĆ PRZED SĄDEM, ORAZ TERMIN WNIESIENIA ROSZCZENIA, A TAKŻE WYŁĄCZA POSTĘPOWANIA GRUPOWE.',
    ),
  ],
  [
    'Niniejsza umowa zostaje zawarta między Tobą a spółką Halvorn i jej podmiotami powiązanymi (łącznie „HVT” lub „my”). Obejmuje Kestravel, nasz sklep z aplikacjami na Twoje urządzenie pamięci masowej, wraz z należącymi do niego oprogramowaniem, stronami internetowymi i usługami online („Usługi”).',
  ],
  [
    strong(
      'AKCEPTUJĄC UMOWĘ LUB KORZYSTAJĄC Z USŁUG, ZOBOWIĄZUJESZ SIĘ PRZESTRZEGAĆ JEJ ORAZ OŚWIADCZENIA HVT O OCHRONIE PRYWATNOŚCI WSKAZANEGO W PUNKCIE 5. JEŚLI SIĘ NIE ZGADZASZ, NIE KORZYSTAJ Z USŁUG.',
    ),
  ],
  [
    'Możemy zmieniać niniejszą umowę. O istotnych zmianach poinformujemy Cię przed ich wejściem w życie, a dalsze korzystanie z Usług oznacza ich akceptację. Aby korzystać z Usług, musisz mieć ukończone 18 lat lub być osobą pełnoletnią w miejscu zamieszkania.',
  ],
  [strong('1. KORZYSTANIE Z USŁUG I JEGO GRANICE')],
  [
    'Dopóki przestrzegasz umowy, udzielamy Ci osobistej, ograniczonej, niewyłącznej licencji na korzystanie z Usług z naszym urządzeniem pamięci masowej, które należy do Ciebie lub do którego Cię zaproszono. Licencji nie można przenosić.',
  ],
  [
    'Usługi pozwalają wyszukiwać i instalować aplikacje na Twoje urządzenie pamięci masowej oraz z nich korzystać. Niektóre aplikacje tworzymy my, a inne tworzą osoby trzecie. Aplikacja może mieć własne warunki, które obowiązują obok niniejszych.',
  ],
  [
    'Nie wolno używać Usług do łamania prawa, naruszania cudzych praw, rozpowszechniania złośliwego oprogramowania ani nieuprawnionego dostępu do systemów. Nie wolno zakłócać działania Usług, kopiować ich, odsprzedawać ani poddawać inżynierii wstecznej, chyba że prawo wyraźnie na to zezwala.',
  ],
  [strong('2. PRAWA ZASTRZEŻONE DLA NAS I NASZYCH LICENCJODAWCÓW')],
  [
    'Usługi są licencjonowane, a nie sprzedawane. My i nasi licencjodawcy zachowujemy wszelkie prawa do nich, których umowa wyraźnie Ci nie przyznaje. Twoje pliki pozostają Twoje.',
  ],
  [strong('3. URZĄDZENIA INNYCH PRODUCENTÓW')],
  [
    'Do korzystania z Usług może być potrzebny telefon, komputer lub inne urządzenie innego producenta. Nie odpowiadamy za takie urządzenia i nie zapewniamy, że Usługi będą działać z każdym z nich.',
  ],
  [strong('4. AKTUALIZACJE')],
  [
    'Możemy aktualizować Usługi i aplikacje na Twoim urządzeniu pamięci masowej, także automatycznie i bez powiadomienia. Aktualizacja może dodawać, zmieniać lub usuwać funkcje. Umowa obejmuje każdą aktualizację.',
  ],
  [strong('5. REJESTRACJA, DANE OSOBOWE, PŁATNOŚCI I PODATKI')],
  [
    'Do korzystania z Usług potrzebujesz konta, którego dane muszą być zawsze prawidłowe. Zbieramy dane o Twoim koncie, urządzeniu i korzystaniu z Usług zgodnie z ',
    strong('Oświadczeniem HVT o ochronie prywatności'),
    ', dostępnym pod adresem ',
    links.privacyStatement,
    '. Gdy włączasz aplikację innego producenta, przekazujemy mu dane potrzebne aplikacji w zakresie, na jaki pozwala ',
    strong('Oświadczenie HVT o ochronie prywatności'),
    '. To, co producent robi z danymi, reguluje jego własna polityka, a nie ',
    strong('Oświadczenie HVT o ochronie prywatności'),
    '.',
  ],
  [
    'Niektóre aplikacje są płatne. Płatności obsługuje zewnętrzny operator na własnych warunkach. Zakupy są ostateczne, chyba że prawo lub oferta stanowią inaczej.',
  ],
  [
    'Ponosisz wszelkie podatki i opłaty z tytułu swoich zakupów i korzystania z Usług, z wyjątkiem podatków od naszego dochodu.',
  ],
  [strong('6. TWOJE DANE LOGOWANIA')],
  [
    'Zachowaj nazwę użytkownika i hasło w tajemnicy. Odpowiadasz za działania wykonywane z Twojego konta. Powiadom nas niezwłocznie, jeśli podejrzewasz, że ktoś użył go bez Twojej zgody.',
  ],
  [strong('7. TREŚCI I USŁUGI OSÓB TRZECICH')],
  [
    'Usługi mogą prowadzić do treści, aplikacji i usług osób trzecich, których nie kontrolujemy ani nie rekomendujemy. Odpowiadamy na zgłoszenia naruszeń i możemy zamykać konta osób dopuszczających się ich wielokrotnie, zgodnie z ',
    strong('Polityką praw autorskich HVT'),
    ', dostępną pod adresem ',
    links.copyright,
    '.',
  ],
  [
    'To my decydujemy, które aplikacje osób trzecich są oferowane, i możemy w każdej chwili ograniczyć lub wycofać dowolną z nich. Nie zapewniamy, że aplikacja pozostanie dostępna.',
  ],
  [strong('8. WYŁĄCZENIE GWARANCJI')],
  [
    'W ZAKRESIE DOZWOLONYM PRZEZ PRAWO USŁUGI SĄ ŚWIADCZONE „W STANIE, W JAKIM SĄ” I „W MIARĘ DOSTĘPNOŚCI”. NIE UDZIELAMY ŻADNYCH GWARANCJI, WYRAŹNYCH ANI DOROZUMIANYCH, W TYM PRZYDATNOŚCI HANDLOWEJ, PRZYDATNOŚCI DO OKREŚLONEGO CELU ANI NIENARUSZANIA PRAW.',
  ],
  [
    'NIE ZAPEWNIAMY, ŻE USŁUGI BĘDĄ NIEPRZERWANE, BEZPIECZNE ANI WOLNE OD BŁĘDÓW. PRZECHOWUJ OSOBNĄ KOPIĘ SWOICH PLIKÓW. TWOJE USTAWOWE PRAWA KONSUMENTA POZOSTAJĄ NIENARUSZONE.',
  ],
  [strong('9. OGRANICZENIE ODPOWIEDZIALNOŚCI')],
  [
    'W ZAKRESIE DOZWOLONYM PRZEZ PRAWO ANI MY, ANI NASI LICENCJODAWCY NIE ODPOWIADAMY ZA SZKODY POŚREDNIE, UBOCZNE LUB WYNIKOWE ANI ZA UTRATĘ DANYCH LUB ZYSKÓW W ZWIĄZKU Z USŁUGAMI.',
  ],
  [
    'NASZA ŁĄCZNA ODPOWIEDZIALNOŚĆ JEST OGRANICZONA DO KWOTY ZAPŁACONEJ PRZEZ CIEBIE ZA USŁUGI W CIĄGU DWUNASTU MIESIĘCY PRZED ROSZCZENIEM ALBO DO 25 DOLARÓW AMERYKAŃSKICH, JEŚLI TA KWOTA JEST WYŻSZA. ŻADNE POSTANOWIENIE NIE OGRANICZA ODPOWIEDZIALNOŚCI, KTÓREJ ZGODNIE Z PRAWEM OGRANICZYĆ NIE MOŻNA.',
  ],
  [strong('10. SPORY I ARBITRAŻ')],
  [
    strong('a. Spory.'),
    ' „Spór” to każde roszczenie lub nieporozumienie między Tobą a nami dotyczące Usług lub umowy, bez względu na podstawę prawną. ',
    strong('ROSZCZENIA DOTYCZĄCE WAŻNOŚCI LUB NARUSZENIA PRAW WŁASNOŚCI INTELEKTUALNEJ NIE SĄ SPORAMI.'),
  ],
  [
    strong('b. Zawiadomienie o Sporze.'),
    ' Strona wszczynająca Spór musi najpierw pisemnie podać drugiej swoje imię i nazwisko lub nazwę, adres, stan faktyczny i żądanie. Napisz do naszego działu prawnego na adres z opakowania urządzenia. Następnie strony przez 60 dni starają się rozwiązać sprawę polubownie.',
  ],
  [
    strong('c. Wiążący arbitraż.'),
    ' Spór nierozwiązany w ten sposób rozstrzyga bezstronny arbiter. ',
    strong('TY I MY ZRZEKAMY SIĘ PRAWA DO ROZSTRZYGNIĘCIA SPORU PRZEZ SĘDZIEGO LUB ŁAWĘ PRZYSIĘGŁYCH.'),
    ' Orzeczenie jest ostateczne i może je wykonać każdy właściwy sąd.',
  ],
  [
    strong('d. Drobne roszczenia.'),
    ' Możesz zamiast tego wnieść Spór do sądu ds. drobnych roszczeń w miejscu zamieszkania, jeśli spełnia on wymogi tego sądu.',
  ],
  [
    strong(
      'e. TERMIN. W ZAKRESIE DOZWOLONYM PRZEZ PRAWO ROSZCZENIE NALEŻY WNIEŚĆ W CIĄGU ROKU OD DNIA, W KTÓRYM PO RAZ PIERWSZY BYŁO TO MOŻLIWE. PO TYM TERMINIE NIE MOŻNA GO DOCHODZIĆ.',
    ),
  ],
  [
    strong(
      'f. WYŁĄCZENIE POSTĘPOWAŃ GRUPOWYCH. KAŻDY SPÓR JEST ROZSTRZYGANY INDYWIDUALNIE. ANI TY, ANI MY NIE MOŻEMY WSZCZĄĆ GRUPOWEGO LUB PRZEDSTAWICIELSKIEGO POSTĘPOWANIA SĄDOWEGO BĄDŹ ARBITRAŻOWEGO ANI DO NIEGO PRZYSTĄPIĆ.',
    ),
  ],
  [
    strong('g. Regulamin i tryb.'),
    ' Arbitraż toczy się według regulaminu konsumenckiego instytucji arbitrażowej, opublikowanego pod adresem ',
    links.arbitration,
    ' i stosowanego w zakresie zgodnym z niniejszym punktem.',
  ],
  [
    strong('h. Wszczęcie arbitrażu.'),
    ' Wypełnij wniosek o arbitraż dostępny pod adresem ',
    links.arbitration,
    '. Jeden egzemplarz wyślij do nas, a drugi do biura instytucji wskazanego pod adresem ',
    links.arbitration,
    ' (wraz z opłatą rejestracyjną).',
  ],
  [
    strong('i. Rozprawy.'),
    ' Rozprawa odbywa się telefonicznie lub przez wideo, a jeśli arbiter uzna to za konieczne, osobiście w pobliżu Twojego miejsca zamieszkania. Strony mogą uzgodnić rozstrzygnięcie na podstawie samych dokumentów.',
  ],
  [
    strong('j. Opłaty.'),
    ' Pokrywamy opłaty instytucji i wynagrodzenie arbitra oraz zwracamy Twoją opłatę rejestracyjną, chyba że arbiter uzna roszczenie za oczywiście bezzasadne.',
  ],
  [
    strong('k. Zasądzenie kwoty wyższej niż nasza ostatnia oferta.'),
    ' Jeśli arbiter przyzna Ci więcej, niż wynosiła nasza ostatnia pisemna oferta, zapłacimy zasądzoną kwotę albo 1000 dolarów amerykańskich, zależnie od tego, która jest wyższa.',
  ],
  [
    strong('l. Koszty zastępstwa prawnego.'),
    ' W przypadku z punktu 10.k pokrywamy też Twoje uzasadnione koszty zastępstwa prawnego. Nie zażądamy zwrotu własnych, chyba że arbiter uzna Twoje roszczenie za oczywiście bezzasadne.',
  ],
  [
    strong('m. Rezygnacja.'),
    ' Możesz zrezygnować z niniejszego punktu, pisząc do nas w ciągu 30 dni od pierwszej akceptacji umowy. Pozostała część umowy pozostaje wtedy w mocy.',
  ],
  [
    strong('n. Rozdzielność postanowień.'),
    ' Jeśli punktu 10.f nie można zastosować do danego Sporu, rozstrzyga go sąd. Jeśli nie można zastosować innej części niniejszego punktu, reszta nadal obowiązuje.',
  ],
  [strong('11. UŻYTKOWNICY RZĄDOWI')],
  [
    'Usługi są komercyjnym oprogramowaniem komputerowym opracowanym ze środków prywatnych. Organy rządu Stanów Zjednoczonych i każdego innego otrzymują tylko te prawa, które umowa przyznaje każdemu użytkownikowi.',
  ],
  [strong('12. KONTROLA EKSPORTU')],
  [
    'Musisz przestrzegać przepisów eksportowych i sankcyjnych mających zastosowanie do Usług. Nie wolno używać ich w kraju ani przekazywać ich do kraju lub osobie, których dotyczy zakaz wynikający z tych przepisów.',
  ],
  [strong('13. ZWOLNIENIE Z ODPOWIEDZIALNOŚCI')],
  [
    'W zakresie dozwolonym przez prawo zrekompensujesz nam roszczenia osób trzecich, w tym uzasadnione koszty prawne, wynikłe z naruszenia przez Ciebie umowy lub prawa podczas korzystania z Usług.',
  ],
  [strong('14. ROZWIĄZANIE UMOWY')],
  [
    'Możesz w każdej chwili rozwiązać umowę, wyłączając aplikacje i przestając korzystać z Usług. Możemy zawiesić lub zakończyć Twój dostęp, jeśli naruszysz umowę lub jeśli wycofamy Usługi.',
  ],
  ['Wraz z umową wygasa Twoja licencja. Punkty 2, 5, 8–10, 13, 14 i 17 nadal obowiązują.'],
  [strong('15. SKŁADNIKI OPEN SOURCE')],
  [
    'Usługi zawierają oprogramowanie open source objęte własnymi licencjami. Jeśli taka licencja daje Ci więcej praw niż umowa, ma ona pierwszeństwo.',
  ],
  [strong('16. POMOC I OPINIE')],
  [
    'Pomoc dotyczącą Usług znajdziesz pod adresem ',
    links.support,
    '. W sprawie aplikacji innego producenta zwróć się do niego. Przesłane pomysły i opinie możemy wykorzystywać swobodnie i nieodpłatnie.',
  ],
  [strong('17. POSTANOWIENIA OGÓLNE')],
  [
    'Niniejsza umowa stanowi całość porozumienia między Tobą a nami w sprawie Usług. Jeśli jej części nie można wykonać, reszta pozostaje w mocy. Nieskorzystanie z prawa nie oznacza, że się go zrzekamy. Nie możesz przenieść umowy; my możemy ją przenieść na następcę prawnego. Podlega ona prawu miejsca naszej siedziby, co nie pozbawia Cię ochrony bezwzględnie obowiązujących przepisów miejsca zamieszkania.',
  ],
  ['Ostatnia aktualizacja: lipiec 2018 r.'],
];
